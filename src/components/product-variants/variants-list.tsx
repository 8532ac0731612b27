import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { useNativeLanguage } from '@/state/customer';

import { HorizontalProductCardCompact } from '../product-card/horizontal-product-card-compact';
import { ProductTagList } from '../product-card/product-tag';
import { getNumberOfVariants } from './snap-points';

const ignorePress = () => undefined;

function Header({ product }: { product: ProductModel }) {
  const language = useNativeLanguage();
  const secondaryLabel = ProductService.getSecondaryLabel({ product, language });
  return (
    <View style={styles.header}>
      <Text accessibilityRole="header" style={styles.name}>
        {product.name}
      </Text>
      {secondaryLabel !== '' && <Text style={styles.secondaryLabel}>{secondaryLabel}</Text>}
      <ProductTagList tags={ProductService.getProductTags(product)} style={styles.tags} />
    </View>
  );
}

function Variants({ product }: { product: ProductModel }) {
  const { data = [], isLoading } = useCatalogQuery(
    { productIds: product.available_children },
    { isQueryEnabled: getNumberOfVariants(product) > 0, shouldShowDescription: true, showOutOfStockItems: 1 },
  );
  if (isLoading) return <ActivityIndicator color={colors.neutral.black} />;
  const variants = data.filter((variant) => variant.is_klvd || variant.price_sync);
  if (!variants.length) return <Text style={styles.nothing}>{AppStrings.product.NO_PRODUCTS_AVAILABLE}</Text>;
  return variants.map((variant) => (
    <HorizontalProductCardCompact
      key={variant.entity_id}
      product={variant}
      shownAsCutItem
      showMrp={false}
      analyticsOrigin="VariantsBottomSheet"
      onProductPress={ignorePress}
      cardContainerStyle={styles.card}
    />
  ));
}

export function VariantsList({ product }: { product: ProductModel }) {
  const paddingBottom = useBottomInset();
  return (
    <View style={[styles.content, { paddingBottom }]}>
      <Header product={product} />
      <Variants product={product} />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.DEFAULT },
  header: { gap: 4, marginBottom: ScreenSpacing.DEFAULT },
  name: { ...typography.subtitle.default, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  secondaryLabel: { ...typography.body.small, color: colors.gray.dark },
  tags: { gap: 8, marginTop: 4 },
  nothing: { ...typography.body.default, color: colors.gray.dark, textAlign: 'center' },
  card: { marginBottom: 16 },
});
