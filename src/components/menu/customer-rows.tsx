import { AppStrings, interpolate } from '@/core/app-strings';
import { staticFile } from '@/core/static-files';
import { CustomIconNames } from '@/design-system';
import { useKelcoinData, useStoreCreditData } from '@/features/account/credit-info';

import { RouteItem } from './route-item';

const { account } = AppStrings;
const COIN_IMAGE = staticFile('images/mobile/icons/k-coin-40x40.png');

export const OrdersRow = () => (
  <RouteItem
    route="Orders"
    iconName={CustomIconNames.SHOPPING_CART}
    title={account.ORDERS}
    subTitle={account.CHECK_YOUR_ORDER_STATUS}
    testID="orders"
  />
);

export function WalletRow({ testID }: { testID: string }) {
  const { label, balance } = useKelcoinData();
  return (
    <RouteItem
      route="Kelcoin"
      iconName={CustomIconNames.RUPEE}
      title={label}
      subTitle={account.CHECK_YOUR_KELCOIN_TRANSACTIONS}
      coinBalance={balance}
      coinImageSource={COIN_IMAGE}
      testID={testID}
    />
  );
}

export function StoreCreditRow({ usesLabelAsHeader = false, hideSeparator }: { usesLabelAsHeader?: boolean; hideSeparator?: boolean }) {
  const { label, balance } = useStoreCreditData();
  return (
    <RouteItem
      route="StoreCredit"
      params={usesLabelAsHeader ? { screenHeader: label } : undefined}
      iconName={CustomIconNames.CARD}
      title={label}
      subTitle={interpolate(account.CHECK_YOUR_STORE_CREDIT_TRANSACTIONS, { brand: label })}
      coinBalance={balance}
      coinImageSource={COIN_IMAGE}
      hideSeparator={hideSeparator}
      testID="storeCredit"
    />
  );
}

export const SavedCardsRow = () => (
  <RouteItem
    route="SavedCards"
    iconName={CustomIconNames.WALLET}
    title={account.SAVED_CARDS}
    subTitle={account.MANAGE_YOUR_SAVED_CARDS}
    testID="savedCards"
  />
);

export const ContactRow = () => (
  <RouteItem
    route="Contact"
    iconName={CustomIconNames.PHONE}
    title={account.CONTACT_US}
    subTitle={account.HELP_REGARDING_YOUR_RECENT_PURCHASE}
    testID="Contact"
  />
);
