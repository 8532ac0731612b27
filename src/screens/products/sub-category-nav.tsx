import { useEffect, type RefObject } from 'react';
import { FlatList, ScrollView, StyleSheet, View } from 'react-native';

import { CategoryItem } from '@/components/grid/category-item';
import { Button, ButtonSize, FontWeights, ScreenSpacing, colors } from '@/design-system';
import type { SubCategoryFilter } from '@/features/catalogue/category-list';

/** Widths in percent of the screen width: of the vertical navigation, and of the banners next to it. */
export const VERTICAL_NAV_WIDTH = 18;
export const VERTICAL_NAV_SCREEN_WIDTH = 73.8;

interface SubCategoryNavProps {
  filters: SubCategoryFilter[];
  selectedId: string;
  onPress: (filter: SubCategoryFilter) => void;
}

/** Shows the filters of a category as a column of images. */
export function VerticalNav({ filters, selectedId, onPress }: SubCategoryNavProps) {
  return (
    <ScrollView bounces={false} showsVerticalScrollIndicator={false} style={styles.column}>
      {filters.map((filter) => {
        const isSelected = filter.id === selectedId;
        return (
          <View key={filter.label} style={styles.item}>
            <CategoryItem
              aria-selected={isSelected}
              imageURL={filter.imageUrl}
              categoryTitle={filter.label}
              imageWidth="90%"
              numberOfLines={3}
              fontStyle={[styles.label, isSelected ? styles.selectedLabel : styles.otherLabel]}
              onPress={() => onPress(filter)}
            />
            {isSelected && <View style={styles.mark} />}
          </View>
        );
      })}
    </ScrollView>
  );
}

interface ChipRowProps extends SubCategoryNavProps {
  ref: RefObject<FlatList<SubCategoryFilter> | null>;
  /** True if the row scrolls to the selected subcategory. A tap on a banner can select a subcategory whose button is outside the screen. */
  canCentre: boolean;
}

/** Shows the filters of a category as a row of buttons. */
export function ChipRow({ ref: row, canCentre, filters, selectedId, onPress }: ChipRowProps) {
  const place = canCentre && selectedId ? filters.findIndex(({ id }) => id === selectedId) : -1;
  useEffect(() => {
    if (place < 0) return undefined;
    // Give the row time to get its layout.
    const timer = setTimeout(() => row.current?.scrollToIndex({ index: place, viewPosition: 0.5 }), 100);
    return () => clearTimeout(timer);
  }, [place, row]);
  return (
    <View>
      <FlatList
        ref={row}
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        data={filters}
        keyExtractor={({ label }) => label}
        contentContainerStyle={styles.row}
        onScrollToIndexFailed={({ index }) => setTimeout(() => row.current?.scrollToIndex({ index, viewPosition: 0.5 }), 100)}
        renderItem={({ item }) => (
          <Button
            size={ButtonSize.SMALL}
            type={item.id === selectedId ? 'fill' : 'outline'}
            title={item.label}
            titleStyle={styles.chip}
            aria-selected={item.id === selectedId}
            onPress={() => onPress(item)}
            testID={`categoryFilter-${item.label}`}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { flexGrow: 0, width: `${VERTICAL_NAV_WIDTH}%`, height: '100%', backgroundColor: colors.neutral.white },
  item: { marginVertical: ScreenSpacing.SMALL },
  label: { fontSize: 11, lineHeight: 12 },
  selectedLabel: { fontWeight: FontWeights.BOLD },
  otherLabel: { color: colors.gray.medium },
  mark: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    width: 6,
    borderTopLeftRadius: 6,
    borderBottomLeftRadius: 6,
    backgroundColor: colors.accent.primary,
  },
  chip: { textTransform: 'capitalize' },
  row: { gap: 6, paddingHorizontal: ScreenSpacing.DEFAULT, paddingVertical: ScreenSpacing.SMALL },
});
