import { store } from '@/core/atoms';

import { loaderReadAtom, loaderWriteAtom, runWithLoader } from './loader';

test('the loader stays until all work has ended, but not after a payment SDK has hidden it', async () => {
  const seen: boolean[] = [];
  const look = async () => void seen.push(store.get(loaderReadAtom));
  await runWithLoader(async () => {
    await runWithLoader(look);
    await look();
    store.set(loaderWriteAtom, false);
    await runWithLoader(look);
    await look();
  });
  await look();
  expect(seen).toEqual([true, true, true, false, false]);
});
