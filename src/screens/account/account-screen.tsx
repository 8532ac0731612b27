import { useNavigation } from '@react-navigation/native';

import { AccountPage } from '@/components/menu/account-page';
import { AccountSection } from '@/components/menu/account-section';
import { AuthGuard } from '@/components/menu/auth-guard';
import { ContactRow, OrdersRow, SavedCardsRow, StoreCreditRow, WalletRow } from '@/components/menu/customer-rows';
import { RouteItem } from '@/components/menu/route-item';
import { AppStrings } from '@/core/app-strings';
import { CustomIconNames } from '@/design-system';
import { useReferralsList } from '@/features/account/referrals';
import { useHideSavedCardsInAccount } from '@/state/customer';
import { useIsGCC } from '@/state/location-info';

const { account } = AppStrings;

function ReferralRows() {
  const hasReferrals = useReferralsList().length > 0;
  return (
    <>
      <AuthGuard>
        {hasReferrals && (
          <RouteItem
            route="Referral"
            iconName={CustomIconNames.SHARE}
            title={account.REFERRAL}
            subTitle={account.CHECK_YOUR_SUCCESSFUL_REFERRALS}
          />
        )}
      </AuthGuard>
      <RouteItem
        route="Referral"
        iconName={CustomIconNames.REWARD}
        title={account.EARN_REWARDS}
        subTitle={account.INVITE_FRIENDS_AND_EARN_REWARDS}
        testID="Referral"
      />
    </>
  );
}

export function AccountScreen() {
  const navigation = useNavigation();
  const areCardsHidden = useHideSavedCardsInAccount();
  const isGCC = useIsGCC();
  return (
    <AccountPage onLoggedOut={() => navigation.navigate('HomeTab', { screen: 'Home' })}>
      <AuthGuard>
        <AccountSection>
          <OrdersRow />
          <WalletRow testID="kelcoin" />
          <StoreCreditRow usesLabelAsHeader />
          {isGCC && !areCardsHidden && <SavedCardsRow />}
        </AccountSection>
      </AuthGuard>
      <AccountSection>
        <ReferralRows />
        <AuthGuard>
          <ContactRow />
        </AuthGuard>
      </AccountSection>
    </AccountPage>
  );
}
