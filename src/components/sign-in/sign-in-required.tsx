import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ScreenSpacing, Text, colors, typography } from '@/design-system';

import { useAuthNavigation } from './use-auth-navigation';

const { PLEASE, LOGIN, TO_ENJOY_YOUR_SHOPPING } = AppStrings.account;

/** Replaces a screen that needs a sign-in, e.g. after a deep link. After the sign-in, existing customers return to that screen. */
export function SignInRequired() {
  const { navigateToSignIn } = useAuthNavigation();
  return (
    <View style={styles.page}>
      <Text style={styles.text}>{`${PLEASE} ${LOGIN} ${TO_ENJOY_YOUR_SHOPPING}`}</Text>
      <Button size={ButtonSize.LARGE} title={LOGIN} onPress={() => navigateToSignIn()} testID="signInButton" />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    justifyContent: 'center',
    gap: ScreenSpacing.LARGE,
    padding: ScreenSpacing.DEFAULT,
    backgroundColor: colors.neutral.white,
  },
  text: { ...typography.body.default, textAlign: 'center' },
});
