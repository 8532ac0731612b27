import { store } from '@/core/atoms';

import { loaderReadAtom, loaderWriteAtom, runWithLoader } from './loader';

test('the loader stays until all work has ended, unless a payment SDK hides it earlier', async () => {
  const seen: boolean[] = [];
  const recordLoader = async () => void seen.push(store.get(loaderReadAtom));
  await runWithLoader(async () => {
    await runWithLoader(recordLoader);
    await recordLoader();
    store.set(loaderWriteAtom, false);
    await runWithLoader(recordLoader);
    await recordLoader();
  });
  await recordLoader();
  expect(seen).toEqual([true, true, true, false, false]);
});
