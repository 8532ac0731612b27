import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { SpecialInfo } from '@/core/records/app-init';

/** What the server wants to tell the shopper on the home page, once. */
export const [__specialInfoAtom, specialInfoReadAtom, specialInfoWriteAtom] = readWriteAtoms<SpecialInfo | null>(null);
export const useSpecialInfo = createValueHook(specialInfoReadAtom);
export const useGetSpecialInfoAtom = useSpecialInfo;
export const useSetSpecialInfoAtom = createSetterHook(specialInfoWriteAtom);
export function useClearSpecialInfo(): () => void {
  const setSpecialInfo = useSetSpecialInfoAtom();
  return () => setSpecialInfo(null);
}
