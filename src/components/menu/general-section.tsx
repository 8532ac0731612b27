import { useState } from 'react';

import { SwitchCountryModal } from '@/components/country-switch/switch-country-modal';
import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import { CustomIconNames } from '@/design-system';
import { useCanDeleteAccount } from '@/features/account/account-privacy';
import { useCanSwitchCountry, useCountryCode } from '@/state/app-init';
import { useIsLoggedIn } from '@/state/customer';

import { AccountSection } from './account-section';
import { AuthGuard } from './auth-guard';
import { MenuItem } from './menu-item';
import { RouteItem } from './route-item';

const { account } = AppStrings;

function SwitchCountryRow() {
  const [isOpen, setOpen] = useState(false);
  if (!useCanSwitchCountry()) return null;
  return (
    <>
      <MenuItem
        iconName="globe"
        title={account.CHANGE_COUNTRY}
        showRightIcon={false}
        onPress={() => setOpen(true)}
        testID="switchCountry"
      />
      <SwitchCountryModal visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

/** Menu section for guests and signed-in customers, including sign-in and sign-out. */
export function GeneralSection({ onLogoutPress }: { onLogoutPress: () => void }) {
  const isLoggedIn = useIsLoggedIn();
  const isInIndia = useCountryCode() === CountryCodes.IN;
  const canDeleteAccount = useCanDeleteAccount();
  const logInOrOut = { iconName: CustomIconNames.LOGOUT, showRightIcon: false, testID: 'userLogin' };
  return (
    <AccountSection>
      <RouteItem
        route="Faq"
        iconName={CustomIconNames.FAQ}
        title={account.FAQS}
        subTitle={account.FREQUENTLY_ASKED_QUESTIONS}
        showRightIcon={false}
        testID="Faq"
      />
      <RouteItem route="Terms" iconName={CustomIconNames.TERMS} title={account.T_AND_C} showRightIcon={false} testID="Terms" />
      <RouteItem route="Privacy" iconName={CustomIconNames.TERMS} title={account.PRIVACY_POLICY} showRightIcon={false} testID="Privacy" />
      {isInIndia && (
        <RouteItem
          route="SellerInfo"
          iconName={CustomIconNames.TERMS}
          title={account.SELLER_INFORMATION}
          showRightIcon={false}
          testID="SellerInfo"
        />
      )}
      <AuthGuard>
        {canDeleteAccount && (
          <RouteItem
            route="AccountPrivacy"
            iconName={CustomIconNames.PRIVACY}
            title={account.ACCOUNT_PRIVACY}
            showRightIcon={false}
            testID="accountPrivacy"
          />
        )}
        <RouteItem
          route="NotificationPreferences"
          iconName={CustomIconNames.PRIVACY}
          title={account.NOTIFICATION_PREFERENCES}
          showRightIcon={false}
          testID="NotificationPreferences"
        />
      </AuthGuard>
      {isLoggedIn ? (
        <MenuItem {...logInOrOut} title={account.LOGOUT} onPress={onLogoutPress} />
      ) : (
        <RouteItem {...logInOrOut} route="SignIn" params={{ from: 'Account' }} title={account.LOGIN} />
      )}
      <SwitchCountryRow />
    </AccountSection>
  );
}
