import { Pressable, StyleSheet, View } from 'react-native';

import { to } from '@/core/result';
import { BorderRadius, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { getRiderCallLink } from '@/features/orders/contact-links';
import { links } from '@/platform/links';

interface Props {
  image?: string;
  title?: string;
  description?: string;
  phone?: string;
  /** True for a full-width row instead of a card. */
  isRow?: boolean;
}

/** Shows the rider or customer care, with a call button if the phone number is known. */
export const PersonCard = ({ image, title = '', description = '', phone, isRow = false }: Props) => (
  <View style={[styles.person, isRow ? styles.row : styles.card]}>
    {image && <Image source={{ uri: image }} style={[styles.image, isRow && styles.small]} />}
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      {description !== '' && <Text style={styles.description}>{description}</Text>}
    </View>
    {phone && (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`Call ${title}`}
        onPress={() => void to(links.openExternally(getRiderCallLink(phone)))}
        style={styles.call}
        testID="callButton"
      >
        <Icon name="call-outline" size={26} color={colors.neutral.black} />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  person: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 12 },
  card: { paddingHorizontal: 12, borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE },
  row: { padding: ScreenSpacing.DEFAULT, borderBottomWidth: 1, borderBottomColor: colors.line.light },
  image: { width: 28, height: 28, borderRadius: 14 },
  small: { width: 24, height: 24 },
  texts: { flex: 1 },
  title: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  description: { ...typography.body.small, color: colors.gray.dark },
  call: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
