import { screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Experiment } from '@/analytics/remote-config-switches';
import { store } from '@/core/cells';
import { klvdCheckoutErrorWriteAtom } from '@/state/delivery-slots';

import { DeliveryOptionsScreen } from './delivery-options-screen';

test.each([
  ['counts for the trial of the slot sheet', null, 1],
  ['does not while nothing can be delivered', 'No milk today', 0],
])('a page with times to choose from %s', async (_, error, count) => {
  const report = jest.spyOn(Experiment.deliverySlotGrid, 'trackDeliverySlotGridExperiment').mockClear();
  store.set(klvdCheckoutErrorWriteAtom, error);
  await openScreen(DeliveryOptionsScreen, 'DeliveryOptions');
  expect(report).toHaveBeenCalledTimes(count);
  expect(screen.queryAllByText('No milk today')).toHaveLength(1 - count);
});
