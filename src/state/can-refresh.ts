import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';

/**
 * True if the app may refresh its configuration and stores. False from the start of a checkout, or from the Retry screen,
 * until a home tab is shown again, because the stores must not change during this time.
 */
export const [__canRefreshLocationAtom, canRefreshLocationReadAtom, canRefreshLocationWriteAtom] = readWriteAtoms(true);
export const useGetCanRefreshLocationAtom = createValueHook(canRefreshLocationReadAtom);
export const useSetCanRefreshLocationAtom = createSetterHook(canRefreshLocationWriteAtom);
