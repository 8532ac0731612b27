import { useEffect, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { Image } from '@/design-system/image';
import { runWithLoader } from '@/design-system/loader';
import { useLogoutMutation } from '@/features/account/logout';
import { useAppVersion } from '@/features/account/use-app-version';
import { useLogo } from '@/state/app-init';
import { useIsLoggedIn } from '@/state/customer';

import { AccountHeader } from './account-header';
import { GeneralSection } from './general-section';

function Footer() {
  const logo = useLogo();
  const version = useAppVersion();
  return (
    <View style={styles.footer}>
      {logo ? <Image source={{ uri: logo }} contentFit="contain" style={styles.logo} /> : null}
      <Text style={styles.version}>{version}</Text>
    </View>
  );
}

interface AccountPageProps {
  /** The menu sections above the general section. */
  children: ReactNode;
  onLoggedOut?: () => void;
}

/** Account menu. It also works while there is no delivery location. */
export function AccountPage({ children, onLoggedOut }: AccountPageProps) {
  const { top } = useSafeAreaInsets();
  const isLoggedIn = useIsLoggedIn();
  const menu = useRef<ScrollView>(null);
  const [isLogoutPopupOpen, setLogoutPopupOpen] = useState(false);
  const { mutateAsync: logOut } = useLogoutMutation();

  useEffect(() => {
    if (!isLoggedIn) menu.current?.scrollTo({ y: 0 });
  }, [isLoggedIn]);

  async function onConfirm(): Promise<void> {
    setLogoutPopupOpen(false);
    const [error] = await to(runWithLoader(() => logOut()));
    if (!error) onLoggedOut?.();
  }

  return (
    <ScrollView ref={menu} bounces={false} overScrollMode="never" style={styles.page} contentContainerStyle={{ paddingTop: top }}>
      <AccountHeader />
      {children}
      <GeneralSection onLogoutPress={() => setLogoutPopupOpen(true)} />
      <Footer />
      <ConfirmationPopup
        visible={isLogoutPopupOpen}
        title={AppStrings.account.LOGOUT}
        message={AppStrings.account.ARE_YOU_SURE_YOU_TO_LOGOUT}
        onClose={() => setLogoutPopupOpen(false)}
        onOkPress={() => void onConfirm()}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  footer: { alignItems: 'center', padding: ScreenSpacing.DEFAULT },
  logo: { width: 100, height: 100 },
  version: { ...typography.body.small, color: colors.gray.medium },
});
