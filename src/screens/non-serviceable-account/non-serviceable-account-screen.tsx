import { AccountPage } from '@/components/menu/account-page';
import { AccountSection } from '@/components/menu/account-section';
import { AuthGuard } from '@/components/menu/auth-guard';
import { ContactRow, OrdersRow, SavedCardsRow, StoreCreditRow, WalletRow } from '@/components/menu/customer-rows';
import { useIsAppInitialized } from '@/state/app-init';
import { useIsGCC } from '@/state/location-info';

/** Account screen for customers whose location no store delivers to yet. */
export function NonServiceableAccountScreen() {
  const isGCC = useIsGCC();
  const isAppInitialized = useIsAppInitialized();
  return (
    <AccountPage>
      <AuthGuard>
        <AccountSection>
          <OrdersRow />
          <WalletRow testID="kelCoin" />
          <StoreCreditRow hideSeparator={isGCC} />
          {isGCC && <SavedCardsRow />}
        </AccountSection>
        {isAppInitialized && (
          <AccountSection>
            <ContactRow />
          </AccountSection>
        )}
      </AuthGuard>
    </AccountPage>
  );
}
