import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, Icon, IconSizes, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';

const texts = AppStrings.orderIssue;

interface BoxProps {
  title: string;
  hint: string;
  url: string;
  onPress: () => void;
  testID: string;
}

const PhotoBox = ({ title, hint, url, ...press }: BoxProps) => (
  <Pressable accessibilityRole="button" accessibilityLabel={title} {...press} style={[styles.box, url !== '' && styles.filled]}>
    {url ? (
      <Image source={{ uri: url }} contentFit="cover" style={StyleSheet.absoluteFill} />
    ) : (
      <>
        <Text style={styles.title}>
          <Icon name="cloud-upload" size={IconSizes.MEDIUM} color={colors.accent.primary} />
          {` ${title}`}
        </Text>
        <Text style={styles.hint}>{hint}</Text>
      </>
    )}
  </Pressable>
);

interface Props {
  productUrl: string;
  labelUrl: string;
  onPress: (kind: 'product' | 'label') => void;
}

/** Boxes for a photo of the product and a photo of its label. A tap on a photo opens the camera to replace it. */
export const PhotoBoxes = ({ productUrl, labelUrl, onPress }: Props) => (
  <View style={styles.row}>
    <PhotoBox
      title={texts.ADD_PRODUCT_IMAGE}
      hint={texts.UPLOAD_CLEAR_PRODUCT_IMAGE}
      url={productUrl}
      onPress={() => onPress('product')}
      testID="productPhoto"
    />
    <PhotoBox
      title={texts.ADD_LABEL_IMAGE}
      hint={texts.UPLOAD_CLEAR_LABEL_IMAGE}
      url={labelUrl}
      onPress={() => onPress('label')}
      testID="labelPhoto"
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  box: {
    flex: 1,
    height: 150,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.gray.medium,
    borderRadius: BorderRadius.LARGE,
    overflow: 'hidden',
  },
  filled: { borderWidth: 0 },
  title: { ...typography.body.small, fontWeight: FontWeights.BOLD, textAlign: 'center' },
  hint: { ...typography.body.extraSmall, textAlign: 'center', color: colors.gray.medium },
});
