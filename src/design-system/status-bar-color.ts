import { useIsFocused } from '@react-navigation/native';
import { atom, useAtomValue } from 'jotai';
import { useEffect } from 'react';

import { store } from '@/core/cells';

import { colors } from './tokens';

export const DEFAULT_STATUS_BAR_COLOR: string = colors.neutral.white;

export const __statusBarColorAtom = atom(DEFAULT_STATUS_BAR_COLOR);
export const statusBarColorReadAtom = atom((get) => get(__statusBarColorAtom));
export const statusBarColorWriteAtom = atom(null, (_get, set, color: string | null | undefined) =>
  set(__statusBarColorAtom, color || DEFAULT_STATUS_BAR_COLOR),
);

const write = (color?: string | null) => store.set(statusBarColorWriteAtom, color);
const setters = {
  setDefaultStatusBarColor: () => write(DEFAULT_STATUS_BAR_COLOR),
  setPrimaryStatusBarColor: () => write(colors.accent.primary),
  setCustomStatusBarColor: write,
};

export const useGetStatusBarColor = () => useAtomValue(statusBarColorReadAtom);
export const useSetStatusBarColor = () => setters;

/** The bar has the colour while the screen is in front. */
export function useStatusBarColorOnFocus(color?: string): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    write(isFocused ? color || colors.accent.primary : DEFAULT_STATUS_BAR_COLOR);
    return () => write(DEFAULT_STATUS_BAR_COLOR);
  }, [isFocused, color]);
}
