import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { useSubscriptionAssets } from '@/state/vip-config';

interface ContainerProps {
  onPress?: () => void;
  testID?: string;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Container of a membership banner. The content is on the right, because the left side of the background image shows a drawing. */
export function SubscriptionBannerContainer({ onPress, testID, children, style }: ContainerProps) {
  const { emptyBanner } = useSubscriptionAssets();
  return (
    <Pressable accessibilityRole={onPress && 'button'} disabled={!onPress} onPress={onPress} style={styles.banner} testID={testID}>
      <Image source={{ uri: emptyBanner }} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={[styles.content, style]}>{children}</View>
    </Pressable>
  );
}

interface ContentProps {
  title?: string;
  subtitle?: string;
  showSmallText?: boolean;
}
export const SubscriptionBannerContent = ({ title, subtitle, showSmallText = true }: ContentProps) => (
  <View>
    <Text style={[styles.title, !showSmallText && styles.largeTitle]}>{title}</Text>
    {subtitle ? <Text style={[styles.subtitle, !showSmallText && styles.largeSubtitle]}>{subtitle}</Text> : null}
  </View>
);

/** Call to action of a membership banner. Without `onPress`, this is plain text, and the banner handles the tap. */
export function SubscriptionBannerCTA({
  text,
  onPress,
  variant = 'bold',
}: {
  text: string;
  onPress?: () => void;
  variant?: 'bold' | 'medium';
}) {
  const label = <Text style={[styles.action, variant === 'medium' && styles.medium]}>{text}</Text>;
  if (!onPress) return label;
  return (
    <Pressable accessibilityRole="button" hitSlop={10} onPress={onPress} testID={`${text}-Button`}>
      {label}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  banner: {
    width: '100%',
    aspectRatio: 4,
    borderRadius: BorderRadius.LARGE,
    overflow: 'hidden',
    backgroundColor: colors.vip.light_background,
  },
  content: { position: 'absolute', top: 0, bottom: 0, left: '35%', right: 12, alignItems: 'flex-start', justifyContent: 'center', gap: 6 },
  title: { ...typography.body.small, lineHeight: 14, fontWeight: FontWeights.BOLD, color: colors.vip.title },
  largeTitle: { fontSize: 16, lineHeight: 20 },
  subtitle: { ...typography.body.extraSmall, fontSize: 11, lineHeight: 12, color: colors.neutral.black },
  largeSubtitle: { fontSize: 12, lineHeight: 15 },
  action: {
    ...typography.body.extraSmall,
    fontSize: 11,
    lineHeight: 18,
    paddingHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    fontWeight: FontWeights.BOLD,
    color: colors.neutral.white,
    backgroundColor: colors.subscription.brand,
  },
  medium: { fontWeight: FontWeights.MEDIUM },
});
