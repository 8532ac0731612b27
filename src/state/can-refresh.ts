import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';

/**
 * False during a checkout and on the Retry screen, because the app must not refetch its configuration and stores there. True
 * again when a home tab opens.
 */
export const [__canRefreshLocationAtom, canRefreshLocationReadAtom, canRefreshLocationWriteAtom] = readWriteAtoms(true);
export const useGetCanRefreshLocationAtom = createValueHook(canRefreshLocationReadAtom);
export const useSetCanRefreshLocationAtom = createSetterHook(canRefreshLocationWriteAtom);
