import type { ReactNode } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import type { ProductModel } from '@/core/records/product';

interface CardPartProps {
  product: ProductModel;
  onPress: () => void;
  children: ReactNode;
}

/**
 * A card opens its product wherever it is pressed. For a screen reader it is no element of its own:
 * that would hide the prices and the stepper inside.
 */
export function CardFrame({ product, onPress, style, children }: CardPartProps & { style?: StyleProp<ViewStyle> }) {
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={onPress} style={style} testID={`productCard-${product.entity_id}`}>
      {children}
    </Pressable>
  );
}

/** The names of a product are the button that opens it. */
export function CardName({ product, onPress, children }: CardPartProps) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={product.name} onPress={onPress}>
      {children}
    </Pressable>
  );
}

/** Keeps the presses on its buttons from the card around them. One that takes none for a while leaves them to whatever lies below. */
export const CardActions = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <Pressable accessible={false} tabIndex={-1} style={style}>
    {children}
  </Pressable>
);
