import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import type { ProductModel } from '@/core/records/product';

interface CardPartProps {
  product: ProductModel;
  onPress: () => void;
  children: ReactNode;
}

/**
 * Opens the product when the customer taps the card outside its buttons. The card isn't an accessible element itself. If it were,
 * screen readers could not reach the prices and the buttons inside.
 */
export function CardFrame({ product, onPress, style, children }: CardPartProps & { style?: StyleProp<ViewStyle> }) {
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={style} testID={`productCard-${product.entity_id}`}>
      {children}
    </Pressable>
  );
}

/** The name of the product. For screen readers, it is the button that opens the product. */
export function CardName({ product, onPress, children }: CardPartProps) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={product.name} onPress={onPress}>
      {children}
    </Pressable>
  );
}

/** Container for buttons on a card. It catches taps on a disabled button, which would otherwise open the product. */
export const CardActions = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <Pressable accessible={false} tabIndex={-1} style={style}>
    {children}
  </Pressable>
);
