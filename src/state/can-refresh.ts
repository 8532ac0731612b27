import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';

/**
 * False from the start of a checkout until a home tab opens. During this time, the app must not refetch its configuration and
 * stores.
 */
export const [__canRefreshLocationAtom, canRefreshLocationReadAtom, canRefreshLocationWriteAtom] = readWriteAtoms(true);
export const useGetCanRefreshLocationAtom = createValueHook(canRefreshLocationReadAtom);
export const useSetCanRefreshLocationAtom = createSetterHook(canRefreshLocationWriteAtom);
