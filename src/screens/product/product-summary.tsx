import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { DisplayedProduct } from '@/components/product-card/displayed-product';
import { ProductTagList } from '@/components/product-card/product-tag';
import type { ProductDescription } from '@/components/product-description/product-description';
import { SpiceLevel } from '@/components/product-description/spice-level';
import { OffersOfProduct } from '@/components/product-offers/offers-of-product';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useNativeLanguage } from '@/state/customer';

import { ComboItem } from './combo-item';
import { ProductPrice } from './product-price';

function OpenExternalUrl({ product }: { product: ProductModel }) {
  const navigation = useNavigation();
  const { title, url } = product.external_url ?? {};
  if (!title || !url) return null;
  return (
    <Pressable accessibilityRole="link" hitSlop={12} onPress={() => navigation.navigate('WebViewScreen', { url })} style={styles.link}>
      <Icon name="link-outline" size={18} color={colors.neutral.black} />
      <Text style={styles.linkText}>{title}</Text>
    </Pressable>
  );
}

interface ProductSummaryProps {
  product: DisplayedProduct;
  parent: ProductModel;
  hasVariants: boolean;
  onComboItemPress: (description: ProductDescription) => void;
  /** Rendered below the offers. */
  children: ReactNode;
}

export function ProductSummary({ product, parent, hasVariants, onComboItemPress, children }: ProductSummaryProps) {
  const language = useNativeLanguage();
  const secondaryLabel = ProductService.getSecondaryLabel({ product, language });
  return (
    <View style={styles.box}>
      <Text accessibilityRole="header" style={styles.name}>
        {product.name}
      </Text>
      {secondaryLabel !== '' && <Text style={styles.detail}>{secondaryLabel}</Text>}
      {product.size ? <Text style={styles.detail}>{product.size}</Text> : null}
      <ProductTagList tags={ProductService.getProductTags(product)} />
      {!product.combo && <SpiceLevel level={product.spice_level} />}
      {hasVariants && <ProductPrice product={product} />}
      <OffersOfProduct product={product} truncateLimit={0} isProductScreen style={styles.offers} />
      {children}
      <OpenExternalUrl product={product} />
      <ComboItem comboIds={parent.combo_items} onComboItemPress={onComboItemPress} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginBottom: ScreenSpacing.DEFAULT },
  name: { ...typography.title.bold },
  detail: { ...typography.body.default, color: colors.gray.dark },
  offers: { marginTop: 8 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: ScreenSpacing.DEFAULT },
  linkText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, textDecorationLine: 'underline' },
});
