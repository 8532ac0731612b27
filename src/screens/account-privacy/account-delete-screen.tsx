import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useLeaveIf } from '@/components/use-leave-if';
import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useAccountPrivacyConfigQuery } from '@/features/account/account-privacy';
import { useDeleteAccountConfig } from '@/state/app-init';
import { useSetGlobalErrorAtom } from '@/state/global-error';

import { AccountDeleteSkeltonLoader } from './account-delete-skeleton';
import { SelectItem } from './select-item';

/** First step of deleting the account: the customer selects a reason. */
export function AccountDeleteScreen() {
  const navigation = useNavigation();
  const paddingBottom = useBottomInset();
  const texts = useDeleteAccountConfig();
  const { data, error } = useAccountPrivacyConfigQuery();
  const showError = useSetGlobalErrorAtom();
  useLeaveIf(error !== null, () => {
    showError(error);
    navigation.goBack();
  });

  if (!data) return <AccountDeleteSkeltonLoader />;
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={styles.title}>
          {texts?.reason_header || AppStrings.account.DELETE_MY_ACCOUNT}
        </Text>
        <Text style={styles.subTitle}>{texts?.reason_sub_header || AppStrings.account.WHY_WOULD_DELETE}</Text>
      </View>
      <ScrollView contentContainerStyle={{ paddingBottom }}>
        {data.deleteReasons.map((reason) => (
          <SelectItem
            key={reason.id}
            title={reason.reason}
            onPress={() => navigation.navigate('DeleteConfirmationScreen', { deleteReason: reason })}
            testID={`deleteReason-${reason.id}`}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  header: { padding: ScreenSpacing.DEFAULT, borderBottomWidth: 1, borderBottomColor: colors.line.light },
  title: { ...typography.heading.default },
  subTitle: { ...typography.body.default, color: colors.gray.dark },
});
