import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { HomeErrorScreen } from '@/components/app-init-gate/home-error-screen';
import { AuthGuard } from '@/components/menu/auth-guard';
import { MenuItem } from '@/components/menu/menu-item';
import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LazyHTML } from '@/design-system/lazy-html';
import { useAccountPrivacyConfigQuery, useCanDeleteAccount } from '@/features/account/account-privacy';
import { useSetGlobalErrorAtom } from '@/state/global-error';

import { AccountDeleteSkeltonLoader } from './account-delete-skeleton';
import { AccountPrivacyPopup } from './account-privacy-popup';

const { account } = AppStrings;

const textStyles = { p: { ...typography.body.small, margin: 0 }, li: typography.body.small, h2: { ...typography.title.bold } };

const PrivacyText = ({ html, onReadMore }: { html: string; onReadMore: () => void }) => (
  <View style={styles.text}>
    <LazyHTML body={html} tagsStyles={textStyles} ignoreCustomBrNode />
    <Pressable accessibilityRole="button" hitSlop={12} onPress={onReadMore} style={styles.more} testID="togglePress">
      <Text style={styles.link}>{account.READ_MORE}</Text>
      <Icon name="caret-down" color={colors.accent.primary} />
    </Pressable>
  </View>
);

/** Shows a summary of the privacy policy. Signed-in customers also see the link to delete their account, if the server enables it. */
export function AccountPrivacy() {
  const navigation = useNavigation();
  const paddingBottom = useBottomInset();
  const { data, error, refetch } = useAccountPrivacyConfigQuery();
  const canDelete = useCanDeleteAccount();
  const showError = useSetGlobalErrorAtom();
  const [isPolicyOpen, setPolicyOpen] = useState(false);
  useEffect(() => {
    if (error) showError(error);
  }, [error, showError]);

  if (error && !data) return <HomeErrorScreen title="" onRetry={() => void refetch()} />;
  if (!data) return <AccountDeleteSkeltonLoader />;
  return (
    <ScrollView bounces={false} overScrollMode="never" style={styles.page} contentContainerStyle={{ paddingBottom }}>
      {data.privacyPolicy ? <PrivacyText html={data.privacyPolicy} onReadMore={() => setPolicyOpen(true)} /> : null}
      <AuthGuard>
        {canDelete && (
          <MenuItem
            boxView
            iconName={CustomIconNames.TRASH}
            title={account.REQUEST_TO_DELETE}
            subTitle={account.REQUEST_TO_CLOSURE}
            titleStyle={styles.bold}
            onPress={() => navigation.navigate('AccountDelete')}
          />
        )}
      </AuthGuard>
      {isPolicyOpen && <AccountPrivacyPopup visible onClose={() => setPolicyOpen(false)} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  text: { padding: ScreenSpacing.DEFAULT },
  more: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4, marginTop: ScreenSpacing.SMALL },
  link: { ...typography.body.default, color: colors.accent.primary },
  bold: { fontWeight: FontWeights.BOLD },
});
