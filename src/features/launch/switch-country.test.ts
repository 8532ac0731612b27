import { serve } from '#test/serve';
import { initAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { getCountryForAddressSelection } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { queryClient } from '@/state/query-client';

import { INIT_QUERY_KEY } from './app-init';
import { switchCountry } from './switch-country';

test('who has no place yet searches in the new country, whatever the former one has left behind', async () => {
  serve({ onboardingConfigV2: { IN: { country: 'IN' }, AE: { country: 'AE' } } });
  initAppInfo();
  const india = { country: 'IN', city: 'Bengaluru' };
  store.set(appDataWriteAtom, { data: india, merge: false });
  queryClient.setQueryData(INIT_QUERY_KEY, india);
  await switchCountry('AE');
  expect([getCountryForAddressSelection(), queryClient.getQueryData(INIT_QUERY_KEY)]).toEqual(['AE', undefined]);
});
