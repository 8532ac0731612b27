import { BottomSheetModalProvider, BottomSheetTextInput } from '@gorhom/bottom-sheet';
import { useEffect, useRef, type Ref } from 'react';
import { Platform, StyleSheet, View, type ViewProps } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { SheetFieldContext, type SheetFieldProps } from './sheet-text-input';

const renderField = (props: SheetFieldProps) => <BottomSheetTextInput {...props} allowFontScaling={false} ref={props.ref as never} />;

interface NativeElement {
  readonly parentElement: NativeElement | null;
  readonly children: Iterable<NativeElement>;
  setNativeProps(props: object): void;
}

/**
 * Hides the siblings of the sheet from Android's screen reader. Browsers hide them because of `aria-modal`, and iOS because of
 * `accessibilityViewIsModal`.
 */
function useHideOthersFromScreenReader(): Ref<View> {
  const layer = useRef<NativeElement>(null);
  useEffect(() => {
    const own = layer.current;
    if (Platform.OS !== 'android' || !own?.parentElement) return undefined;
    const others = [...own.parentElement.children].filter((each) => each !== own);
    const setImportance = (importantForAccessibility: string) =>
      others.forEach((each) => each.setNativeProps({ importantForAccessibility }));
    setImportance('no-hide-descendants');
    return () => setImportance('auto');
  }, []);
  return layer as unknown as Ref<View>;
}

/**
 * Wraps every bottom sheet in its providers.
 * Import it only from code that loads on first use: it needs the gesture library, which would slow down the app start.
 */
export function SheetLayer({ children, onLayout }: Pick<ViewProps, 'children' | 'onLayout'>) {
  const layer = useHideOthersFromScreenReader();
  return (
    <View ref={layer} role="dialog" aria-modal accessibilityViewIsModal onLayout={onLayout} style={styles.layer}>
      <GestureHandlerRootView style={styles.layer}>
        <BottomSheetModalProvider>
          <SheetFieldContext.Provider value={renderField}>{children}</SheetFieldContext.Provider>
        </BottomSheetModalProvider>
      </GestureHandlerRootView>
    </View>
  );
}

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
