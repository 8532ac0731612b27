import { atom, useSetAtom } from 'jotai';
import { createContext, useContext, useEffect, useId, type ReactNode } from 'react';
import { Keyboard, Platform, StyleSheet, View } from 'react-native';

import { useAtomValue } from '@/core/atoms';

import { useIsTopModal } from './open-modals';

const layersAtom = atom<Readonly<Record<string, ReactNode>>>({});

/**
 * True inside modals, and around popups that may open over a modal. On iOS, such a popup is rendered inside the top modal
 * instead of a modal of its own. iOS can open a second modal only from within the first one. If both then close at the same
 * time, the first one stays over the app, empty.
 */
export const OverModalContext = createContext(false);
export const useRendersInTopModal = (): boolean => useContext(OverModalContext) && Platform.OS === 'ios';

/** Shows its children above the content of the top modal, or above the app if no modal is open. */
export function PopupLayer({ children }: { children: ReactNode }) {
  const id = useId();
  const setLayers = useSetAtom(layersAtom);
  useEffect(() => setLayers((layers) => ({ ...layers, [id]: children })), [id, children, setLayers]);
  useEffect(() => {
    // Close the keyboard, which would cover the popup. Native modals do this automatically.
    Keyboard.dismiss();
    return () => setLayers(({ [id]: _removed, ...others }) => others);
  }, [id, setLayers]);
  return null;
}

export function PopupLayers() {
  const layers = useAtomValue(layersAtom);
  if (!useIsTopModal()) return null;
  return Object.entries(layers).map(([id, popup]) => (
    <View key={id} accessibilityViewIsModal style={StyleSheet.absoluteFill}>
      {popup}
    </View>
  ));
}
