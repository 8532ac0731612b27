import { StyleSheet, View } from 'react-native';

import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import type { DeliveryOtpInfo } from '@/features/orders/delivery-otp';

/** The code that the rider asks for at the door. */
export function DeliveryOTP({ deliveryOtp, isCompact = false }: { deliveryOtp: DeliveryOtpInfo; isCompact?: boolean }) {
  const { title, subtitle, otp } = deliveryOtp;
  return (
    <View style={[styles.box, isCompact && styles.compact]}>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.subtitle}>{subtitle}</Text>
      </View>
      <View style={styles.code}>
        <Text style={styles.label}>Verification Code</Text>
        <Text style={[styles.digits, isCompact && styles.smallDigits]}>{otp}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 8,
    borderWidth: 1,
    borderColor: colors.deliveryCode.border,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.deliveryCode.background,
  },
  compact: { paddingVertical: 4 },
  texts: { flex: 1 },
  title: { ...typography.body.default, fontWeight: FontWeights.BOLD },
  subtitle: { ...typography.body.small, lineHeight: 16, color: colors.gray.dark },
  code: { minWidth: 80, alignItems: 'center' },
  label: { ...typography.body.extraSmall, color: colors.gray.medium },
  digits: { ...typography.heading.default, fontSize: 22, letterSpacing: 3 },
  smallDigits: { fontSize: 18, lineHeight: 24 },
});
