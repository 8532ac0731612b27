import { ScrollView, StyleSheet, View } from 'react-native';

import { HorizontalProductCard } from '@/components/product-card/horizontal-product-card';
import { HorizontalProductCardCompact } from '@/components/product-card/horizontal-product-card-compact';
import { ProductCard } from '@/components/product-card/product-card';
import { ScreenSpacing } from '@/design-system';
import { ProductModel } from '@/features/catalogue/product-model';

const base = {
  type_id: 'simple', name: 'Seer Fish - Steaks', short_name: 'Seer Fish - Steaks', url_key: 'seer-fish-steaks', sell_by: 'pack',
  price: '420', final_price: '349', min_sale_qty: '1', qty_increments: '1', size: '250 g', availabilities: ['1'], child_products: [], non_veg: 1,
};

/** One product for each state that a card can be in. */
const products = [
  {},
  { name_alias: 'Neymeen', is_new: true },
  { name: 'Whole cleaned and gutted white pomfret from the west coast, with its head', name_alias: 'A second name that is as long as the first one was' },
  { child_products: ['a', 'b'], available_children: ['a', 'b'] },
  { child_products: ['a', 'b'], available_children: ['a'] },
  { combo: 1, name: 'Combo: Chicken Feast', size: 'Drumsticks + Wings + Breast' },
  { availabilities: [] },
  { type_id: 'configurable', sell_by: 'kg', min_sale_qty: '0.5', qty_increments: '0.5', weight_ratio: '1.4', size: '' },
  { non_veg: 0, final_price: '420', name: 'Tomato' },
].map((state, place) => ProductModel({ ...base, entity_id: `sample-${place}`, ...state }));

const stay = () => undefined;

export function ProductCards() {
  return (
    <ScrollView horizontal contentContainerStyle={styles.row}>
      {products.map((product) => (
        <ProductCard key={product.entity_id} product={product} getDeliveryTime={() => '30 mins'} onProductPress={stay} cardContainerStyle={styles.card} />
      ))}
    </ScrollView>
  );
}

export function HorizontalProductCards({ isCompact = false }: { isCompact?: boolean }) {
  const Card = isCompact ? HorizontalProductCardCompact : HorizontalProductCard;
  return (
    <View style={styles.stack}>
      {products.map((product) => (
        <Card key={product.entity_id} product={product} onProductPress={stay} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.DEFAULT },
  stack: { gap: ScreenSpacing.DEFAULT },
  card: { width: 156 },
});
