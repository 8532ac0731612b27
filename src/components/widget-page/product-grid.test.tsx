import { act, cleanup, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';

import { ProductGrid } from './product-grid';

const fish = { entity_id: '1', url_key: 'fish', name: 'Fish', short_name: 'Fish', availabilities: [] };

test('the product grid leaves no repeating timer when it unmounts', async () => {
  jest.useFakeTimers();
  await openScreen(() => <ProductGrid title="Fish" columns={2} productsData={[fish as never]} />, 'Terms');
  expect(screen.getByTestId('productCard-1')).toBeTruthy();
  cleanup();
  act(() => jest.advanceTimersByTime(3_600_000));
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});
