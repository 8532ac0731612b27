/*
 * Loads the products of a combo by their IDs and lists them as rows that can be tapped. A tap
 * doesn't navigate: the row turns its product into a description in the customer's language and
 * passes it to the caller, which decides how to show it. While the query loads, a line of text
 * takes the place of the list.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { describeProduct, type ProductDescription } from '@/components/product-description/product-description';
import { AppStrings } from '@/core/app-strings';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { useNativeLanguage } from '@/state/customer';

interface ComboItemProps {
  /**
   * Undefined or empty for a product without combo items; the component then shows no list.
   */
  comboIds: readonly Id[] | undefined;
  onComboItemPress: (description: ProductDescription) => void;
}

/**
 * Renders one row and builds the description on tap, not on render, so the work is done just for
 * the product that is opened.
 */
function Item({ product, onPress }: { product: ProductModel; onPress: ComboItemProps['onComboItemPress'] }) {
  const language = useNativeLanguage();
  // Drops the values that are missing or empty, so they leave no blank lines. With no secondary
  // label, the size "500 g" and no subtitle, one line remains. The position serves as key below
  // because two of the texts may be equal.
  const details = [ProductService.getSecondaryLabel({ product, language }), product.size, product.subtitle].filter(Boolean);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(describeProduct(product, language))}
      style={styles.item}
      testID={`comboItem-${product.entity_id}`}
    >
      <View style={styles.texts}>
        <Text style={styles.name}>{product.name}</Text>
        {details.map((detail, line) => (
          <Text key={line} style={styles.detail}>
            {detail}
          </Text>
        ))}
      </View>
      <Icon name="chevron-forward-outline" size={IconSizes.MEDIUM} color={colors.gray.dark} />
    </Pressable>
  );
}

/** Lists the products of a combo. */
export function ComboItem({ comboIds, onComboItemPress }: ComboItemProps) {
  // The hook has to run on every render, so a missing or empty ID list can't be skipped with a
  // return above it. isQueryEnabled switches the query off instead, which avoids a catalogue
  // request without IDs.
  const { data, isLoading } = useCatalogQuery(
    { productIds: comboIds },
    { shouldShowDescription: true, showOutOfStockItems: 1, isQueryEnabled: Boolean(comboIds?.length) },
  );
  if (isLoading) return <Text style={styles.detail}>{AppStrings.product.LOADING_COMBO_ITEMS}</Text>;
  // Comes after the loading check, so a failed query or an empty result removes the whole list,
  // heading included, and not just its rows.
  if (!comboIds?.length || !data?.length) return null;
  return (
    <View style={styles.list}>
      <Text accessibilityRole="header" style={styles.title}>
        {AppStrings.product.ITEMS_IN_THIS_COMBO}
      </Text>
      {data.map((product) => (
        <Item key={product.entity_id} product={product} onPress={onComboItemPress} />
      ))}
    </View>
  );
}

/**
 * The texts take up the free width, which pushes the arrow to the right edge of the row and makes
 * long names wrap.
 */
const styles = StyleSheet.create({
  list: { gap: 8, marginTop: ScreenSpacing.DEFAULT },
  title: { ...typography.title.bold },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.lightGreen,
  },
  texts: { flex: 1 },
  name: { ...typography.subtitle.default },
  detail: { ...typography.body.small, color: colors.gray.dark },
});
