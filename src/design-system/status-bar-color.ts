import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { createValueHook, readWriteAtoms, store } from '@/core/atoms';

import { colors } from './tokens';

export const DEFAULT_STATUS_BAR_COLOR: string = colors.neutral.white;

export const [__statusBarColorAtom, statusBarColorReadAtom, statusBarColorWriteAtom] = readWriteAtoms<string, string | null | undefined>(
  DEFAULT_STATUS_BAR_COLOR,
  (color, _get, set, baseAtom) => set(baseAtom, color || DEFAULT_STATUS_BAR_COLOR),
);

const write = (color?: string | null) => store.set(statusBarColorWriteAtom, color);
const setters = {
  setDefaultStatusBarColor: () => write(DEFAULT_STATUS_BAR_COLOR),
  setPrimaryStatusBarColor: () => write(colors.accent.primary),
  setCustomStatusBarColor: write,
};

export const useGetStatusBarColor = createValueHook(statusBarColorReadAtom);
export const useSetStatusBarColor = () => setters;

/** Sets the colour of the status bar while the screen is focused. */
export function useStatusBarColorOnFocus(color?: string): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    // Another screen is focused, and may have set a colour of its own.
    if (!isFocused) return undefined;
    write(color || colors.accent.primary);
    return () => write(DEFAULT_STATUS_BAR_COLOR);
  }, [isFocused, color]);
}
