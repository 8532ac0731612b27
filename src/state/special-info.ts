import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { SpecialInfo } from '@/core/records/app-init';

/** An announcement for the home screen: a message, a promotion or an app update. */
export const [__specialInfoAtom, specialInfoReadAtom, specialInfoWriteAtom] = readWriteAtoms<SpecialInfo | null>(null);
export const useSpecialInfo = createValueHook(specialInfoReadAtom);
export const useGetSpecialInfoAtom = useSpecialInfo;
export const useSetSpecialInfoAtom = createSetterHook(specialInfoWriteAtom);
export function useClearSpecialInfo(): () => void {
  const setSpecialInfo = useSetSpecialInfoAtom();
  return () => setSpecialInfo(null);
}
