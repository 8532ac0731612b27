import { Pressable, StyleSheet, type DimensionValue, type PressableProps, type StyleProp, type TextStyle } from 'react-native';

import { BorderRadius, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';

interface CategoryItemProps extends Omit<PressableProps, 'style' | 'children'> {
  imageURL?: string;
  categoryTitle?: string;
  useSquareImage?: boolean;
  numberOfLines?: number;
  imageWidth?: DimensionValue;
  fontStyle?: StyleProp<TextStyle>;
}

export function CategoryItem({
  imageURL = '',
  categoryTitle = '',
  useSquareImage = false,
  numberOfLines = 2,
  imageWidth = '65%',
  fontStyle,
  ...props
}: CategoryItemProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={categoryTitle}
      {...props}
      style={styles.tile}
      testID={`category-${categoryTitle}`}
    >
      <Image
        source={{ uri: imageURL }}
        style={[styles.image, { width: imageWidth }, useSquareImage && { borderRadius: BorderRadius.LARGE }]}
      />
      <Text numberOfLines={numberOfLines} style={[styles.title, fontStyle]}>
        {categoryTitle}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { width: '100%', alignItems: 'center' },
  image: { aspectRatio: 1, marginBottom: 8, borderRadius: 50 },
  title: { ...typography.subtitle.default, color: colors.gray.extraDark, textAlign: 'center' },
});
