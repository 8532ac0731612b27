import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { MembershipBanner } from '@/components/membership/membership-banner';
import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useCustomerEmail, useCustomerMobile, useCustomerName, useIsLoggedIn } from '@/state/customer';

const { HI, GUEST, PLEASE, LOGIN, TO_ENJOY_YOUR_SHOPPING } = AppStrings.account;

function GuestLine() {
  const navigation = useNavigation();
  return (
    <View style={styles.line}>
      <Text style={styles.details}>{PLEASE}</Text>
      <Pressable
        accessibilityRole="link"
        hitSlop={12}
        onPress={() => navigation.navigate('SignIn', { from: 'Account' })}
        testID="signInButton"
      >
        <Text style={[styles.details, styles.link]}>{LOGIN}</Text>
      </Pressable>
      <Text style={styles.details}>{TO_ENJOY_YOUR_SHOPPING}</Text>
    </View>
  );
}

/** Greeting, contact details (for guests: a sign-in link) and membership banner. */
export function AccountHeader() {
  const isLoggedIn = useIsLoggedIn();
  const name = useCustomerName();
  const mobile = useCustomerMobile();
  const email = useCustomerEmail();
  return (
    <View style={styles.header}>
      <Text accessibilityRole="header" style={styles.name}>
        {`${HI} ${isLoggedIn ? name : GUEST}`}
      </Text>
      {isLoggedIn ? <Text style={styles.details}>{email ? `${mobile} | ${email}` : mobile}</Text> : <GuestLine />}
      <MembershipBanner />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    alignItems: 'center',
    gap: ScreenSpacing.EXTRA_SMALL,
    padding: ScreenSpacing.LARGE,
    borderBottomWidth: 8,
    borderBottomColor: colors.line.light,
  },
  // Limits the width, so that a long name or email address wraps instead of overflowing the screen on both sides.
  name: { ...typography.heading.default, maxWidth: '100%', textAlign: 'center' },
  details: { ...typography.body.default, maxWidth: '100%', color: colors.gray.dark, textAlign: 'center' },
  line: { flexDirection: 'row', gap: ScreenSpacing.EXTRA_SMALL },
  link: { color: colors.accent.primary, textDecorationLine: 'underline' },
});
