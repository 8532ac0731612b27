import type { Key, ReactNode } from 'react';
import { StyleSheet, View, useWindowDimensions, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';

interface GridProps<Item> {
  data: readonly Item[];
  renderItem: (entry: { item: Item; index: number }) => ReactNode;
  keyExtractor: (item: Item, index: number) => Key;
  columns: number;
  gutter: number;
  /** Width of the cells. By default, they share the width of the window equally. */
  width?: DimensionValue;
  wrapperStyles?: StyleProp<ViewStyle>;
  itemStyles?: StyleProp<ViewStyle>;
}

/** Grid of equally wide cells. An item for which `renderItem` returns null leaves no gap. */
export function Grid<Item>({ data, renderItem, keyExtractor, columns, gutter, width, wrapperStyles, itemStyles }: GridProps<Item>) {
  const { width: windowWidth } = useWindowDimensions();
  const cellWidth = width ?? (windowWidth - gutter * (columns + 1)) / columns;
  return (
    <View style={[styles.rows, wrapperStyles]}>
      {data.map((item, index) => {
        const content = renderItem({ item, index });
        if (!content) return null;
        return (
          <View key={keyExtractor(item, index)} style={[{ width: cellWidth, marginLeft: gutter, marginBottom: gutter }, itemStyles]}>
            {content}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ rows: { flexDirection: 'row', flexWrap: 'wrap' } });
