import { atom, useSetAtom } from 'jotai';
import { createContext, useContext, useEffect, useId, type ReactNode } from 'react';
import { Keyboard, Platform, StyleSheet, View } from 'react-native';

import { useAtomValue } from '@/core/atoms';

import { useIsWindowOnTop } from './windows';

const layersAtom = atom<Readonly<Record<string, ReactNode>>>({});

/**
 * Around popups that may open over another window. An iPhone opens such a window only from within the other one, and when
 * both are to close at once it leaves the other, empty, over the app. There these popups are a part of the window on top.
 */
export const OverWindow = createContext(false);
export const useIsLayer = (): boolean => useContext(OverWindow) && Platform.OS === 'ios';

/** Shows its children over everything in the window on top. */
export function PopupLayer({ children }: { children: ReactNode }) {
  const id = useId();
  const setLayers = useSetAtom(layersAtom);
  useEffect(() => setLayers((layers) => ({ ...layers, [id]: children })), [id, children, setLayers]);
  useEffect(() => {
    // It would lie over the card; a window sends it away by itself.
    Keyboard.dismiss();
    return () => setLayers(({ [id]: _gone, ...others }) => others);
  }, [id, setLayers]);
  return null;
}

export function PopupLayers() {
  const layers = useAtomValue(layersAtom);
  if (!useIsWindowOnTop()) return null;
  return Object.entries(layers).map(([id, popup]) => (
    <View key={id} accessibilityViewIsModal style={StyleSheet.absoluteFill}>
      {popup}
    </View>
  ));
}
