import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import { to } from '@/core/result';
import { FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LocalImage } from '@/design-system/local-image';
import { runWithLoader } from '@/design-system/loader';
import { loadOnboardingConfig } from '@/features/launch/onboarding-config-query';
import { switchCountry } from '@/features/launch/switch-country';
import { useCanOpenHomeTabs } from '@/features/location/location-state';
import {
  useCountriesFromOnboardingConfig,
  useCountryCodeFromOnboardingConfig,
  useCountryInfoFromOnboardingConfig,
} from '@/state/onboarding-config';

import { getCountryFlag } from './country-flag';
import { SwitchCountryPopup } from './switch-country-popup';

const { SELECTED_COUNTRY, NOT_FROM, CHANGE_COUNTRY } = AppStrings.onBoardingChoice;

interface CountryLineProps {
  code: string;
  name: string;
  onSwitchCountry: (code: string) => void;
  onOpen?: () => void;
}

/** Shows the selected country, with a popup to change it. */
export function CountryLine({ code, name, onSwitchCountry, onOpen }: CountryLineProps) {
  const [isPopupShown, setPopupShown] = useState(false);
  const countries = useCountriesFromOnboardingConfig();
  const showSwitchCountryPopup = () => {
    setPopupShown(true);
    onOpen?.();
  };
  return (
    <>
      <Pressable accessibilityRole="button" onPress={showSwitchCountryPopup} style={styles.block} testID="switchCountry">
        <View style={styles.row}>
          <Text style={styles.text}>{`${SELECTED_COUNTRY}:`}</Text>
          <LocalImage source={getCountryFlag(code)} resizeMode={LocalImage.resizeMode.contain} style={styles.flag} />
          <Text style={styles.name}>{name}</Text>
        </View>
        <Text style={styles.note}>
          {`${NOT_FROM} ${name}? `}
          <Text style={[styles.note, styles.bold]}>{CHANGE_COUNTRY}</Text>
        </Text>
      </Pressable>
      <SwitchCountryPopup
        visible={isPopupShown}
        countries={countries}
        onClose={() => setPopupShown(false)}
        selectedCountryCode={code}
        onCountryPress={onSwitchCountry}
        onReload={() => runWithLoader(loadOnboardingConfig)}
        containerStyle={styles.popup}
      />
    </>
  );
}

/** Lets customers who must select a delivery location change the country, e.g. to return to the country that they have just left. */
export const SwitchCountryWithoutLocation = () => (useCanOpenHomeTabs() ? null : <SwitchCountry />);

/** Shows the country of the onboarding configuration, and lets the customer change it. */
export function SwitchCountry() {
  const code = useCountryCodeFromOnboardingConfig() ?? CountryCodes.DEFAULT;
  const country = useCountryInfoFromOnboardingConfig(code);

  async function onSwitchCountry(selected: string): Promise<void> {
    await to(runWithLoader(() => switchCountry(selected)));
  }

  return <CountryLine code={code} name={country?.name ?? ''} onSwitchCountry={(selected) => void onSwitchCountry(selected)} />;
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', justifyContent: 'center', gap: ScreenSpacing.EXTRA_SMALL, minHeight: 48 },
  row: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
  text: { ...typography.body.default },
  flag: { width: 22, height: 22 },
  name: { ...typography.title.bold, textDecorationLine: 'underline', textTransform: 'uppercase' },
  note: { ...typography.body.small, color: colors.gray.medium },
  bold: { fontWeight: FontWeights.BOLD },
  popup: { left: '18%', right: '18%', top: '35%', transform: [{ translateY: '-50%' }] },
});
