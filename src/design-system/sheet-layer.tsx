import { BottomSheetModalProvider, BottomSheetTextInput } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { SheetFieldContext, type SheetFieldProps } from './sheet-text-input';

const drawField = (props: SheetFieldProps) => <BottomSheetTextInput {...props} ref={props.ref as never} />;

/**
 * What every bottom sheet stands in. It belongs into the sheet's own module, loaded on first use: gestures
 * are needed by sheets alone, and their kit would delay the start. A screen reader hears nothing of what is below it.
 */
export const SheetLayer = ({ children }: { children: ReactNode }) => (
  <GestureHandlerRootView role="dialog" aria-modal style={styles.layer}>
    <BottomSheetModalProvider>
      <SheetFieldContext.Provider value={drawField}>{children}</SheetFieldContext.Provider>
    </BottomSheetModalProvider>
  </GestureHandlerRootView>
);

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
