import { LoadedPage } from '@/components/loaded-page';
import { StoreTypes } from '@/core/constants';
import { LazyHTML, plainLinkStyles } from '@/design-system/lazy-html';
import { usePrivacyPolicyQuery, useSellerInfoQuery, useTermsQuery } from '@/features/account/information-pages';

export const TermsScreen = () => (
  <LoadedPage query={useTermsQuery(StoreTypes.KLV)}>
    {/* Disable the first link of the terms. */}
    {(data) => <LazyHTML body={data?.terms?.replace('href', '')} tagsStyles={plainLinkStyles} />}
  </LoadedPage>
);

export const PrivacyPolicyScreen = () => (
  <LoadedPage query={usePrivacyPolicyQuery()}>
    {(data) => <LazyHTML body={data?.data} tagsStyles={plainLinkStyles} ignoreCustomBrNode />}
  </LoadedPage>
);

export function SellerInfoScreen() {
  const query = useSellerInfoQuery();
  return query.isLoading ? null : <LoadedPage query={query}>{(data) => <LazyHTML body={data?.data} />}</LoadedPage>;
}
