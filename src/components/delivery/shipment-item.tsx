import { Pressable, StyleSheet, View } from 'react-native';

import { productCache } from '@/core/product-cache';
import type { Id } from '@/core/records/server-values';
import { Icon, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';

interface Props {
  imageURI?: string;
  title?: string;
  numberOfLines?: number;
  productID?: Id;
  qty?: string | number;
  onPress?: (productId: Id) => void;
}

/** One product of a shipment. */
export function ShipmentItem({ imageURI, title = '', numberOfLines = 4, productID = '', qty, onPress }: Props) {
  const image = (productID && productCache.getItem(productID)?.medium_image) || imageURI;
  const open = onPress && productID ? () => onPress(productID) : undefined;
  const testID = `shipmentItem-${productID}`;
  const content = (
    <>
      <View style={styles.imageFrame}>
        <Image source={{ uri: image }} contentFit="cover" style={styles.image} />
      </View>
      <Text numberOfLines={numberOfLines} style={styles.title}>
        {title}
        {open && '  '}
        {open && <Icon name="information-circle-outline" size={14} color={colors.gray.medium} />}
      </Text>
      {qty ? <Text style={styles.quantity}>{`x ${Number(qty)}`}</Text> : null}
    </>
  );
  if (!open) {
    return (
      <View style={styles.row} testID={testID}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`View details for ${title}`}
      onPress={open}
      style={styles.row}
      testID={testID}
    >
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginTop: 16 },
  imageFrame: { width: '30%', aspectRatio: 3 / 2, marginRight: 12 },
  image: { width: '100%', height: '100%', borderRadius: 4, backgroundColor: colors.background.light },
  title: { ...typography.body.default, flex: 1, color: colors.gray.extraDark },
  quantity: { ...typography.body.default, marginLeft: 8, color: colors.gray.medium },
});
