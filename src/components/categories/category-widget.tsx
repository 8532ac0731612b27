/*
 * Renders a category widget from its configuration. The unit of the widget selects the source of
 * the categories, and its type selects a slider or a grid. The outer component settles the column
 * count and the background, then passes the widget to one of two layouts, which load their own
 * categories and decide what a press opens.
 */
import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import { WidgetTypes, WidgetUnits } from '@/core/constants';
import type { CategoryRecord, WidgetConfigItem } from '@/core/records/app-init';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useCategoryTiles, useKlvdCategories } from '@/state/categories';

import { AUTO } from '../banner/banner-widget';
import { useCategoriesColumns } from '../grid/categories-columns';
import { Grid } from '../grid/grid';
import { FactoryExpressSlotInfo } from '../product-slider/factory-express-slot-info';
import { CategoryGrid, GUTTER } from './category-grid';
import { CategorySlider } from './category-slider';
import { GroceryItem } from './grocery-item';
import { useOpenCategory } from './use-open-category';

interface LayoutProps {
  widget: WidgetConfigItem;
  columns: number;
}

/**
 * The slider returns early, so the title and the express slot info appear only above the grid.
 */
function MainCategories({ widget, columns }: LayoutProps) {
  const openCategory = useOpenCategory('widget');
  const categories = useCategoryTiles();
  // `row` limits the number of tiles, also in the slider: 2 rows of 4 columns keep the first 8
  // categories. A missing, zero or non-numeric `row` shows them all.
  const shown = Number(widget.row) ? categories.slice(0, columns * Number(widget.row)) : categories;
  const autoScroll = widget.scroll === AUTO;
  if (widget.type === WidgetTypes.SLIDER) {
    return <CategorySlider categories={shown} onCategoryPress={openCategory} autoScroll={autoScroll} loop={autoScroll} />;
  }
  return (
    <>
      <View style={styles.heading}>
        <Title widget={widget} />
        {Number(widget.hide_factory_express) ? null : <FactoryExpressSlotInfo />}
      </View>
      <CategoryGrid categories={shown} columns={columns} onCategoryPress={openCategory} />
    </>
  );
}

/**
 * Unlike the main categories, these ignore `row`, show the title above the slider too, and open
 * the product list directly.
 */
function DailyCategories({ widget, columns }: LayoutProps) {
  const navigation = useNavigation();
  // Sorts a copy, because `sort` changes the array in place and this one comes from shared state.
  // The ids are compared as numbers, so that 9 comes before 10.
  const categories = [...useKlvdCategories()].sort((a, b) => Number(a.categoryId) - Number(b.categoryId));
  const open = ({ id }: CategoryRecord) =>
    navigation.navigate('Products', {
      categoryId: id,
      analyticsOrigin: Analytics.generateAddToCartOrigin({ source: 'widget', value: id }),
    });
  // The same flag sets `loop`, because without it Carousel would only scroll back to the first
  // slide.
  const autoScroll = widget.scroll === AUTO;
  return (
    <>
      <Title widget={widget} />
      {widget.type === WidgetTypes.SLIDER ? (
        <CategorySlider isKlvdCategory categories={categories} onCategoryPress={open} autoScroll={autoScroll} loop={autoScroll} />
      ) : (
        <Grid
          data={categories}
          columns={columns}
          gutter={GUTTER}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <GroceryItem isCircularImage category={item} onPress={() => open(item)} testID={`grocery-${item.id}`} />
          )}
        />
      )}
    </>
  );
}

/**
 * A blank colour or an empty title counts as not set, so the fallback applies.
 */
function Title({ widget }: { widget: WidgetConfigItem }) {
  return (
    <Text accessibilityRole="header" style={[styles.title, { color: widget.title_color?.trim() || colors.neutral.black }]}>
      {widget.title || AppStrings.home.SHOP_BY_CATEGORY}
    </Text>
  );
}

/** Categories of the main store or of KLV Daily, as a grid or a slider. */
export const CategoryWidget = memo(function CategoryWidget({ widget }: { widget: WidgetConfigItem }) {
  // This hook has to stay above the early return, so that it runs on each render whatever the type
  // of the widget.
  const columns = useCategoriesColumns({ unit: widget.unit ?? '' });
  const isOfDailyStore = widget.unit === WidgetUnits.KLVD_CATEGORY;
  if (widget.type !== WidgetTypes.GRID && widget.type !== WidgetTypes.SLIDER) return null;
  const backgroundColor = widget.background_color?.trim() || colors.neutral.white;
  // The layouts are separate components because they call different hooks. If the unit changes,
  // React mounts the other layout, and the order of hooks within each stays the same.
  const Categories = isOfDailyStore ? DailyCategories : MainCategories;
  return (
    <View style={[styles.widget, { backgroundColor }, backgroundColor !== colors.neutral.white && styles.band]}>
      <Categories widget={widget} columns={columns} />
    </View>
  );
});

/**
 * `band` comes after `widget` in the style array, so its larger bottom margin wins. It applies
 * only if the background differs from the default white.
 */
const styles = StyleSheet.create({
  widget: { marginBottom: ScreenSpacing.SMALL },
  band: { paddingVertical: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
  title: { ...typography.title.bold, marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT },
});
