import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';

/** Off from the start of a checkout, or from the page of an unpaid order, until a home tab shows again: nothing may change the stores meanwhile. */
export const [__canRefreshLocationAtom, canRefreshLocationReadAtom, canRefreshLocationWriteAtom] = readWriteAtoms(true);
export const useGetCanRefreshLocationAtom = createValueHook(canRefreshLocationReadAtom);
export const useSetCanRefreshLocationAtom = createSetterHook(canRefreshLocationWriteAtom);
