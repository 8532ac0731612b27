import { AppStrings } from '@/core/app-strings';
import { EnvConfig } from '@/core/env-config';
import { to } from '@/core/result';
import { Button, ButtonSize } from '@/design-system';
import { device } from '@/platform/device';
import { links } from '@/platform/links';

const getStoreLink = (): string =>
  device.operatingSystem === 'ios'
    ? `itms-apps://apps.apple.com/app/id${EnvConfig.APP_STORE_ID}`
    : `market://details?id=${device.packageName}`;

export const RateAppButton = () => (
  <Button
    size={ButtonSize.LARGE}
    title={AppStrings.orderSuccess.RATE_US}
    onPress={() => void to(links.openExternally(getStoreLink()))}
    testID="rateAppButton"
  />
);
