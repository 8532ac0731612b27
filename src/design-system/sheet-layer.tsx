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

/** The number of open sheets beside each view. */
const sheetCounts = new WeakMap<NativeElement, number>();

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
    const changeCounts = (change: 1 | -1) =>
      others.forEach((each) => {
        const count = (sheetCounts.get(each) ?? 0) + change;
        sheetCounts.set(each, count);
        each.setNativeProps({ importantForAccessibility: count > 0 ? 'no-hide-descendants' : 'auto' });
      });
    changeCounts(1);
    return () => changeCounts(-1);
  }, []);
  return layer as unknown as Ref<View>;
}

/**
 * Wraps every bottom sheet in its providers.
 * Import it only from code that loads on first use: it needs the gesture library, which would slow down the launch.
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
