import { StyleSheet, View } from 'react-native';

import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import type { DeliveryOtpInfo } from '@/features/orders/delivery-otp';

/** The OTP that the rider asks the customer for at the door. */
export function DeliveryOTP({ deliveryOtp, isCompact = false }: { deliveryOtp: DeliveryOtpInfo; isCompact?: boolean }) {
  const { title, subtitle, otp } = deliveryOtp;
  const size = isCompact ? compact : full;
  return (
    <View style={[styles.box, size.box]}>
      <View style={[styles.texts, size.texts]}>
        <Text style={[styles.title, size.title]}>{title}</Text>
        <Text style={styles.subtitle}>{subtitle}</Text>
      </View>
      <View style={[styles.code, size.code]}>
        <Text style={[styles.label, size.label]}>Verification Code</Text>
        <Text style={[styles.digits, size.digits]}>{otp}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    borderWidth: 1,
    borderColor: colors.deliveryOtp.border,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.deliveryOtp.background,
  },
  texts: { flex: 1 },
  title: { ...typography.defaults, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  subtitle: { ...typography.body.small, lineHeight: 16, color: colors.gray.dark },
  code: { minWidth: 80, alignItems: 'center' },
  label: { ...typography.defaults, color: colors.gray.medium },
  digits: { ...typography.defaults, fontWeight: FontWeights.BOLD, letterSpacing: 3, color: colors.neutral.black },
});

/** Styles for the list of orders, which has less space. */
const compact = StyleSheet.create({
  box: { paddingVertical: 4, paddingHorizontal: 8 },
  texts: { gap: 2 },
  title: { fontSize: 13 },
  code: { gap: 0 },
  label: { fontSize: 10 },
  digits: { fontSize: 18 },
});

const full = StyleSheet.create({
  box: { padding: 8 },
  texts: { gap: 4 },
  title: { fontSize: 14 },
  code: { gap: 4 },
  label: { fontSize: 12 },
  digits: { fontSize: 22 },
});
