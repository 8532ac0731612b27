import { Suspense } from 'react';

import { LoadedPage } from '@/components/loaded-page';
import { StoreTypes } from '@/core/constants';
import { LazyHTML, quietLinks } from '@/design-system/lazy-html';
import { usePrivacyPolicyQuery, useSellerInfoQuery, useTermsQuery } from '@/features/account/information-pages';

export const TermsScreen = () => (
  <LoadedPage query={useTermsQuery(StoreTypes.KLV)}>
    {(data) => (
      <Suspense>
        {/* The first link of this text is only read, never followed. */}
        <LazyHTML body={data?.terms?.replace('href', '')} tagsStyles={quietLinks} />
      </Suspense>
    )}
  </LoadedPage>
);

export const PrivacyPolicyScreen = () => (
  <LoadedPage query={usePrivacyPolicyQuery()}>
    {(data) => (
      <Suspense>
        <LazyHTML body={data?.data} tagsStyles={quietLinks} ignoreCustomBrNode />
      </Suspense>
    )}
  </LoadedPage>
);

export const SellerInfoScreen = () => (
  <LoadedPage query={useSellerInfoQuery()}>
    {(data) => (
      <Suspense>
        <LazyHTML body={data?.data} />
      </Suspense>
    )}
  </LoadedPage>
);
