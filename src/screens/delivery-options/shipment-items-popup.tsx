/*
 * Lists the items of one shipment in a popup whose visibility follows from `items`, so the owner
 * opens it by setting the list and closes it by clearing it.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { ShipmentItem } from '@/components/delivery/shipment-item';
import { AppStrings } from '@/core/app-strings';
import type { CartItemModel } from '@/core/records/cart';
import type { Id } from '@/core/records/server-values';
import { Button, ButtonSize, ButtonTypes, Popup } from '@/design-system';

interface Props {
  /** The popup is open unless this is null. */
  items: readonly CartItemModel[] | null;
  onProductPress: (productId: Id) => void;
  onClose: () => void;
}

/** Popup with all products of a shipment. */
export function ShipmentItemsPopup({ items, onProductPress, onClose }: Props) {
  // The body is built even while the popup is closed, so `items?.map` has to cope with null. The
  // dismissal of the popup and the button in the footer share `onClose`.
  return (
    <Popup
      visible={items !== null}
      title={AppStrings.deliveryOption.ITEMS_INCLUDED}
      onClose={onClose}
      body={
        <ScrollView style={styles.list}>
          {items?.map(({ cart_item_id, entity_id, icon, name }) => (
            <ShipmentItem key={cart_item_id} imageURI={icon} title={name} productID={entity_id} onPress={onProductPress} />
          ))}
        </ScrollView>
      }
      footer={
        <View style={styles.footer}>
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.OUTLINE}
            title={AppStrings.deliveryOption.CLOSE}
            onPress={onClose}
            testID="closeButton"
          />
        </View>
      }
    />
  );
}

/**
 * A `ScrollView` grows to fill its parent by default. Turning that off keeps the popup as small as
 * a short list allows.
 */
const styles = StyleSheet.create({ list: { flexGrow: 0 }, footer: { marginTop: 16 } });
