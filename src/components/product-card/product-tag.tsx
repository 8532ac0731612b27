/*
 * Shows properties of a product as small chips with a dashed border, in a row that wraps. The list
 * turns each string into one chip and passes its size on; if the size is undefined, the chip's
 * default of "large" applies.
 */
import { StyleSheet, View, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';

import { Text, colors, typography } from '@/design-system';

/**
 * Other view props reach the outer View of the chip. `style` is set after them, so the chip keeps
 * its own style.
 */
interface ProductTagProps extends ViewProps {
  tagName?: string;
  size?: 'large' | 'small';
}

/** One property of a product, such as "Boneless". */
export function ProductTag({ tagName = '', size = 'large', ...props }: ProductTagProps) {
  return (
    <View {...props} style={styles.chip}>
      <Text style={[styles.text, size === 'small' && styles.smallText]}>{tagName}</Text>
    </View>
  );
}

interface ProductTagListProps extends Pick<ProductTagProps, 'size'> {
  tags: string[];
  style?: StyleProp<ViewStyle>;
}

/**
 * An empty list renders nothing, so its top margin leaves no gap. The key includes the place,
 * because two equal tags would otherwise share a key: "Boneless" twice gives "Boneless0" and
 * "Boneless1".
 */
export function ProductTagList({ tags, size, style }: ProductTagListProps) {
  if (!tags.length) return null;
  return (
    <View style={[styles.list, style]}>
      {tags.map((tag, place) => (
        <ProductTag key={`${tag}${place}`} tagName={tag} size={size} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 8 },
  chip: {
    maxWidth: '100%',
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.line.medium,
    borderRadius: 20,
    backgroundColor: colors.background.medium,
  },
  text: { ...typography.body.small, fontSize: 13, lineHeight: 13, color: colors.gray.dark },
  smallText: { fontSize: 10, lineHeight: 10 },
});
