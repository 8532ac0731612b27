import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getIsExpressCategory } from '@/core/app-data-model';
import { AppStrings } from '@/core/app-strings';
import type { ProductModel } from '@/core/records/product';
import type { Id } from '@/core/records/server-values';
import { FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useCategoryById } from '@/features/catalogue/category-list';

import type { useProductList } from './use-product-list';

const { OUT_OF_STOCK_RIGHT_NOW, BROWSE_MORE_PRODUCTS_UNDER, EXPRESS_PRODUCTS } = AppStrings.products;
const NONE: ProductModel[] = [];

type List = Pick<ReturnType<typeof useProductList>, 'category' | 'subCategoryId' | 'products'>;

/** Returns the products of the whole category that this screen has already loaded, to replace those of a sold-out subcategory. */
export function useWholeCategoryProducts({ category, subCategoryId, products }: List): ProductModel[] {
  const isWhole = subCategoryId === '';
  // A Map that is changed in place, so that storing the products doesn't re-render the screen.
  const [loadedProducts] = useState(() => new Map<Id | undefined, ProductModel[]>());
  useEffect(() => {
    if (isWhole) loadedProducts.set(category?.id, products);
  }, [loadedProducts, isWhole, category?.id, products]);
  return isWhole ? products : (loadedProducts.get(category?.id) ?? NONE);
}

export function SoldOutHeading({ categoryId }: { categoryId: Id }) {
  const category = useCategoryById(categoryId);
  const label = getIsExpressCategory(categoryId) ? EXPRESS_PRODUCTS : category?.label;
  return (
    <View style={styles.heading}>
      <Text accessibilityRole="alert" style={styles.soldOut}>
        {OUT_OF_STOCK_RIGHT_NOW}
      </Text>
      <View style={styles.row}>
        <Text style={styles.more}>
          {BROWSE_MORE_PRODUCTS_UNDER} <Text style={styles.label}>{label}</Text>
        </Text>
        <View style={styles.line} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { gap: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.LARGE, paddingHorizontal: ScreenSpacing.SMALL },
  soldOut: { ...typography.body.default, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  more: { ...typography.body.small, flexShrink: 1 },
  label: { ...typography.body.small, fontWeight: FontWeights.BOLD },
  line: { flex: 1, height: 1, backgroundColor: colors.gray.extraLight },
});
