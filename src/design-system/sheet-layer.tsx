import { BottomSheetModalProvider, BottomSheetTextInput } from '@gorhom/bottom-sheet';
import { useEffect, useRef, type Ref } from 'react';
import { Platform, StyleSheet, View, type ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { SheetFieldContext, type SheetFieldProps } from './sheet-text-input';

const drawField = (props: SheetFieldProps) => <BottomSheetTextInput {...props} allowFontScaling={false} ref={props.ref as never} />;

interface Box {
  readonly parentElement: Box | null;
  readonly children: Iterable<Box>;
  setNativeProps(props: object): void;
}

/** Hides everything beside the sheet from Android's screen reader. iOS and browsers do that for modal views by themselves. */
function useReadAlone(): Ref<View> {
  const layer = useRef<Box>(null);
  useEffect(() => {
    const own = layer.current;
    if (Platform.OS !== 'android' || !own?.parentElement) return undefined;
    const others = [...own.parentElement.children].filter((each) => each !== own);
    const tell = (importantForAccessibility: string) => others.forEach((each) => each.setNativeProps({ importantForAccessibility }));
    tell('no-hide-descendants');
    return () => tell('auto');
  }, []);
  return layer as unknown as Ref<View>;
}

/**
 * Wraps every bottom sheet in its providers, and hides the screens below from screen readers.
 * Import it only from code that loads on first use: it needs the gesture library, which would slow down the app start.
 */
export function SheetLayer({ children, onLayout }: Pick<ViewProps, 'children' | 'onLayout'>) {
  const layer = useReadAlone();
  return (
    <View ref={layer} role="dialog" aria-modal onLayout={onLayout} style={styles.layer}>
      <GestureHandlerRootView style={styles.layer}>
        <BottomSheetModalProvider>
          <SheetFieldContext.Provider value={drawField}>{children}</SheetFieldContext.Provider>
        </BottomSheetModalProvider>
      </GestureHandlerRootView>
    </View>
  );
}

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
