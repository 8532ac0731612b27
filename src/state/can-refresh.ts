import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';

/**
 * While this is false, the app doesn't refetch the configuration and the stores in the background, because they must not change
 * during a checkout or a payment. Opening a home tab sets it to true again.
 */
export const [__canRefreshLocationAtom, canRefreshLocationReadAtom, canRefreshLocationWriteAtom] = readWriteAtoms(true);
export const useGetCanRefreshLocationAtom = createValueHook(canRefreshLocationReadAtom);
export const useSetCanRefreshLocationAtom = createSetterHook(canRefreshLocationWriteAtom);
