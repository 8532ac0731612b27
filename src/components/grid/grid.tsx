import type { Key, ReactNode } from 'react';
import { StyleSheet, View, useWindowDimensions, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';

interface GridProps<Item> {
  data: readonly Item[];
  renderItem: (entry: { item: Item; index: number }) => ReactNode;
  keyExtractor: (item: Item, index: number) => Key;
  columns: number;
  gutter: number;
  /** A fixed width of the cells, in place of equal shares of the window. */
  width?: DimensionValue;
  wrapperStyles?: StyleProp<ViewStyle>;
  itemStyles?: StyleProp<ViewStyle>;
}

/** Equal cells in rows; an item that draws nothing leaves no gap. */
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
