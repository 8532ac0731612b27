import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';

/**
 * False from the start of a checkout, or from the Retry screen, until a home tab is shown again. The stores must not
 * change during this time.
 */
export const [__canRefreshLocationAtom, canRefreshLocationReadAtom, canRefreshLocationWriteAtom] = readWriteAtoms(true);
export const useGetCanRefreshLocationAtom = createValueHook(canRefreshLocationReadAtom);
export const useSetCanRefreshLocationAtom = createSetterHook(canRefreshLocationWriteAtom);
