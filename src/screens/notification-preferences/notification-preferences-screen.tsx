import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { AuthGuard } from '@/components/menu/auth-guard';
import { MenuItem } from '@/components/menu/menu-item';
import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { CustomIconNames, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';
import { useSmsSubscriptionMutation } from '@/features/account/sms-subscription';
import { useSmsSubscriptionStatus } from '@/state/customer';

const { account } = AppStrings;

/** Switch for promotional SMS. */
export function NotificationPreferences() {
  const paddingBottom = useBottomInset();
  const [isSubscribed, setSubscribed] = useState(useSmsSubscriptionStatus());
  const [isPopupOpen, setPopupOpen] = useState(false);
  const { mutateAsync: saveChoice } = useSmsSubscriptionMutation();

  async function change(shouldSubscribe: boolean): Promise<void> {
    setPopupOpen(false);
    setSubscribed(shouldSubscribe);
    const [error, response] = await to(runWithLoader(() => saveChoice({ isSubscribed: shouldSubscribe ? '1' : '0' })));
    if (!error) return showInfoToast({ message: response.message });
    setSubscribed(!shouldSubscribe);
    showErrorToast({ error });
  }

  return (
    <ScrollView bounces={false} overScrollMode="never" style={styles.page} contentContainerStyle={{ paddingBottom }}>
      <AuthGuard>
        <MenuItem
          iconName={CustomIconNames.BELL}
          title={isSubscribed ? account.SMS_SUBSCRIBED : account.SMS_UNSUBSCRIBED}
          subTitle={isSubscribed ? account.YOU_WILL_RECEIVE_OFFERS : account.YOU_WILL_NOT_RECEIVE_OFFERS}
          showRightIcon={false}
          toggleSwitch={() => (isSubscribed ? setPopupOpen(true) : void change(true))}
          toggleValue={isSubscribed}
        />
      </AuthGuard>
      <ConfirmationPopup
        visible={isPopupOpen}
        title={account.OFFERS_AND_PROMOTIONS}
        message={account.KEEP_THIS_ON}
        okText={account.KEEP_IT_ON}
        cancelText={account.TURN_OFF}
        horizontalButton
        onClose={() => setPopupOpen(false)}
        onOkPress={() => setPopupOpen(false)}
        onCancelPress={() => void change(false)}
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.neutral.white } });
