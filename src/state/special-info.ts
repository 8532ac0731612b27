import { readWriteAtoms, reading, writing } from '@/core/atoms';
import type { SpecialInfo } from '@/core/records/app-init';

/** What the server wants to tell the shopper on the home page, once. */
export const [__specialInfoAtom, specialInfoReadAtom, specialInfoWriteAtom] = readWriteAtoms<SpecialInfo | null>(null);
export const useSpecialInfo = reading(specialInfoReadAtom);
export const useGetSpecialInfoAtom = useSpecialInfo;
export const useSetSpecialInfoAtom = writing(specialInfoWriteAtom);
export function useClearSpecialInfo(): () => void {
  const setSpecialInfo = useSetSpecialInfoAtom();
  return () => setSpecialInfo(null);
}
