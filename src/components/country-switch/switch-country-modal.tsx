import { StyleSheet, useWindowDimensions } from 'react-native';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { colors } from '@/design-system';
import { runWithLoader } from '@/design-system/loader';
import { switchCountry } from '@/features/launch/switch-country';
import { useCountries, useCountryCode } from '@/state/app-init';

import { SwitchCountryPopup } from './switch-country-popup';

/** Switches the country. A loader blocks taps until the products of the old country are hidden, so that they can no longer be ordered. */
async function switchTo(country: string): Promise<void> {
  const startSwitch = () => new Promise<void>((resolve, reject) => void switchCountry(country, resolve).then(resolve, reject));
  const [error] = await to(runWithLoader(startSwitch));
  if (!error) FirebaseAnalytics.trackEvent('click_home_country_switch', { country });
}

interface SwitchCountryModalProps {
  visible?: boolean;
  onClose: () => void;
}

/** Lets the customer switch to another country. The list of countries comes from the init response. */
export function SwitchCountryModal({ visible = false, onClose }: SwitchCountryModalProps) {
  const { height, width } = useWindowDimensions();
  const countries = useCountries();
  return (
    <SwitchCountryPopup
      visible={visible}
      onClose={onClose}
      title={AppStrings.account.SELECT_YOUR_COUNTRY}
      selectedColor={colors.background.lightGreen}
      countries={countries}
      selectedCountryCode={useCountryCode()}
      onCountryPress={(country) => void switchTo(country)}
      containerStyle={[styles.card, { width: width * 0.8, maxHeight: height * 0.7 }]}
    />
  );
}

const styles = StyleSheet.create({ card: { top: '50%', alignSelf: 'center', transform: [{ translateY: '-50%' }] } });
