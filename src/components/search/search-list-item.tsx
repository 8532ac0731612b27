import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ProductService } from '@/core/product-service';
import type { ProductModel } from '@/core/records/product';
import { BorderRadius, Button, ButtonSize, FontWeights, Text, colors, typography } from '@/design-system';
import { useNotifyMeMutation } from '@/features/catalogue/notify-me';
import { useIsItemInCart } from '@/state/cart';
import { useIsLoggedIn, useNativeLanguage } from '@/state/customer';

import { CartActionsWithVariants } from '../add-to-cart/cart-actions-with-variants';
import { SubscriptionPrice } from '../membership/member-price';
import { CardActions, CardFrame, CardName } from '../product-card/card-frame';
import { HorizontalCardPrices, ProductImage } from '../product-card/horizontal-card-parts';
import type { ProductPress } from '../product-card/product-card';
import { getNameLineLimit } from '../product-card/product-card-parts';
import { HorizontalProductTextStyles as textStyles } from '../product-card/product-text-styles';
import { withSingleChild } from '../product-card/with-single-child';

const { ITEM_IN_CART, OUT_OF_STOCK, NOTIFY_ME } = AppStrings.search;

interface SearchListItemProps {
  product: ProductModel;
  /** Stores the search text as a recent search. Called when the customer taps "Add", "+", "Select" or "Notify me". */
  updateRecentSearch: () => void;
  analyticsSearchKey: string;
  onProductPress: (press: ProductPress) => void;
}

/** Name and alias of a search result. Without an alias, shows the cut, because the results may contain several cuts of a product. */
function Names({ product }: { product: ProductModel }) {
  const language = useNativeLanguage();
  const cutName = ProductService.getCutName({ name: product.name });
  return (
    <>
      <Text numberOfLines={getNameLineLimit({ isComboItem: product.combo })} style={textStyles.name}>
        {ProductService.getProductDisplayName(product)}
      </Text>
      {product.name_alias !== '' ? (
        <Text numberOfLines={2} style={textStyles.secondaryLabel}>
          {ProductService.getSecondaryLabel({ product, language })}
        </Text>
      ) : (
        cutName !== '' && <Text style={textStyles.subtext}>{cutName}</Text>
      )}
    </>
  );
}

function ItemInCart({ product }: { product: ProductModel }) {
  return useIsItemInCart(String(product.entity_id)) ? <Text style={styles.inCart}>{ITEM_IN_CART}</Text> : null;
}

function SoldOut({ product, updateRecentSearch }: Pick<SearchListItemProps, 'product' | 'updateRecentSearch'>) {
  const isLoggedIn = useIsLoggedIn();
  const { mutate: notifyMe } = useNotifyMeMutation();
  const [isRequested, setRequested] = useState(false);
  const requestNotification = () => {
    setRequested(true);
    updateRecentSearch();
    notifyMe({ product: product.entity_id });
  };
  return (
    <View style={styles.bottom}>
      <Text style={textStyles.mutedDefault}>{OUT_OF_STOCK}</Text>
      {isLoggedIn && (
        <CardActions style={styles.action}>
          <Button
            size={ButtonSize.SMALL}
            type="outline"
            accentColor={colors.gray.medium}
            title={NOTIFY_ME}
            titleStyle={!isRequested && styles.notify}
            disabled={isRequested}
            onPress={requestNotification}
            testID="productNotifyMeButton"
          />
        </CardActions>
      )}
    </View>
  );
}

function SearchRow({ product, updateRecentSearch, analyticsSearchKey, onProductPress }: SearchListItemProps) {
  const open = () => onProductPress({ urlKey: product.url_key, ownUrlKey: product.own_url_key });
  const quantity = ProductService.getQuantityInfo(product);
  return (
    <CardFrame product={product} onPress={open}>
      <View style={styles.row}>
        <View style={styles.image}>
          <ProductImage product={product} borderRadius={BorderRadius.LARGE} dietMarkWidth={12} />
          <ItemInCart product={product} />
        </View>
        <View style={styles.info}>
          <CardName product={product} onPress={open}>
            <Names product={product} />
          </CardName>
          {product.in_stock && <SubscriptionPrice product={product} />}
          {product.in_stock ? (
            <View style={styles.bottom}>
              <View style={styles.prices}>
                {quantity !== '' && <Text style={textStyles.quantityInfo}>{quantity}</Text>}
                <HorizontalCardPrices product={product} showMrp hideInclusiveOfTaxLabel />
              </View>
              <View style={styles.action}>
                <CartActionsWithVariants
                  product={product}
                  withCutOptions={false}
                  analyticsOrigin="search"
                  analyticsSearchKey={analyticsSearchKey}
                  updateRecentSearch={updateRecentSearch}
                />
              </View>
            </View>
          ) : (
            // The list recycles its rows. Without the key, "Notify me" would stay disabled when the row shows another product.
            <SoldOut key={product.entity_id} product={product} updateRecentSearch={updateRecentSearch} />
          )}
        </View>
      </View>
    </CardFrame>
  );
}

/** Product in the search results. */
export const SearchListItem = withSingleChild(SearchRow);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingVertical: 12 },
  image: { flex: 1 },
  info: { width: '70%', justifyContent: 'space-between', gap: 6 },
  bottom: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', justifyContent: 'space-between', gap: 8 },
  // If the price has less space, for example on a zoomed web page, the buttons move below it.
  prices: { flex: 1, minWidth: 60 },
  // At least as wide as the "-" and "+" buttons, which would otherwise overflow the list.
  action: { width: '45%', minWidth: 90, maxHeight: 30 },
  notify: { fontWeight: FontWeights.MEDIUM, color: colors.gray.extraDark },
  inCart: {
    ...typography.body.extraSmall,
    position: 'absolute',
    top: 8,
    left: 0,
    paddingHorizontal: 4,
    fontWeight: FontWeights.MEDIUM,
    color: colors.neutral.white,
    backgroundColor: colors.overlay.backdrop,
  },
});
