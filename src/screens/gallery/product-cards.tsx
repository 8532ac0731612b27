import { Provider, createStore } from 'jotai';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { HorizontalProductCard } from '@/components/product-card/horizontal-product-card';
import { HorizontalProductCardCompact } from '@/components/product-card/horizontal-product-card-compact';
import { ProductCard } from '@/components/product-card/product-card';
import { ScreenSpacing } from '@/design-system';
import { ProductModel } from '@/features/catalogue/product-model';
import { __appDataAtom } from '@/state/app-init';
import { __customerInfoAtom } from '@/state/customer';

const FISH = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 90"><rect width="120" height="90" fill="aliceblue"/><path d="M20 45Q50 15 85 42L102 30V60L85 48Q50 75 20 45Z" fill="steelblue"/><circle cx="38" cy="41" r="3" fill="white"/></svg>',
)}`;

const base = {
  type_id: 'simple',
  medium_image: FISH,
  name: 'Seer Fish - Steaks',
  url_key: 'seer-fish-steaks',
  sell_by: 'pack',
  price: '420',
  final_price: '349',
  min_sale_qty: '1',
  qty_increments: '1',
  size: '250 g',
  availabilities: ['1'],
  child_products: [],
  non_veg: 1,
};

/** Products that show the different states of a card. */
const products = [
  {},
  { name_alias: 'Neymeen', is_new: true },
  {
    name: 'Whole cleaned and gutted white pomfret from the west coast, with its head',
    name_alias: 'A second name that is as long as the first one was',
  },
  { child_products: ['a', 'b'], available_children: ['a', 'b'] },
  { child_products: ['a', 'b'], available_children: ['a'] },
  { combo: 1, name: 'Combo: Chicken Feast', size: 'Drumsticks + Wings + Breast' },
  { availabilities: [] },
  { type_id: 'configurable', sell_by: 'kg', min_sale_qty: '0.5', qty_increments: '0.5', weight_ratio: '1.4', size: '' },
  { non_veg: 0, final_price: '420', name: 'Tomato' },
  { name: 'Rohu', name_alias: 'Rohu fish', name_hindi: 'रोहू' },
  { category_id: ['43'] },
  { category_id: ['43'], extra_discount: 25 },
].map((state, place) => ProductModel({ ...base, entity_id: `sample-${place}`, ...state }));

const ignorePress = () => undefined;

/** Provides the other data that the cards read: product offers, and a customer who reads Hindi. */
const sampleStore = createStore();
sampleStore.set(__appDataAtom, {
  country: 'IN',
  currency: 'inr',
  product_offers: [
    { rule_id: '1', category_id: ['43'], offer_template: 'Flat {{10% off}} on the first order' },
    { rule_id: '2', category_id: ['43'], offer_template: 'Free delivery' },
  ],
});
sampleStore.set(__customerInfoAtom, { logged_in: 1, native_info: { language: 'Hindi' } });

const WithSampleData = ({ children }: { children: ReactNode }) => <Provider store={sampleStore}>{children}</Provider>;

export function ProductCards() {
  return (
    <WithSampleData>
      <ScrollView horizontal contentContainerStyle={styles.row}>
        {products.map((product) => (
          <ProductCard
            key={product.entity_id}
            product={product}
            getDeliveryTime={() => '30 mins'}
            onProductPress={ignorePress}
            cardContainerStyle={styles.card}
          />
        ))}
      </ScrollView>
    </WithSampleData>
  );
}

export function HorizontalProductCards({ isCompact = false }: { isCompact?: boolean }) {
  const Card = isCompact ? HorizontalProductCardCompact : HorizontalProductCard;
  return (
    <WithSampleData>
      <View style={styles.stack}>
        {products.map((product) => (
          <Card key={product.entity_id} product={product} onProductPress={ignorePress} />
        ))}
      </View>
    </WithSampleData>
  );
}

const styles = StyleSheet.create({
  row: { gap: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.DEFAULT },
  stack: { gap: ScreenSpacing.DEFAULT },
  card: { width: 156 },
});
