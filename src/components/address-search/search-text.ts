import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';

/** The text in the address search field. All screens with an address search share it. */
export const [__addressSearchInputAtom, addressSearchInputReadAtom, addressSearchInputWriteAtom] = readWriteAtoms('');
export const useGetAddressSearchInputAtom = createValueHook(addressSearchInputReadAtom);
export const useSetAddressSearchInputAtom = createSetterHook(addressSearchInputWriteAtom);

const clear = () => store.set(addressSearchInputWriteAtom, '');
export const useClearAddressSearchInput = () => clear;

const MIN_SEARCH_LENGTH = 4;
export const AddressSearchUtils = {
  validateSearchInput: (text: string): boolean => text.trim().length >= MIN_SEARCH_LENGTH,
};
