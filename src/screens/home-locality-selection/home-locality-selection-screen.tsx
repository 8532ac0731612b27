import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useDeliverWithLoader } from '@/components/address-search/use-deliver-with-loader';
import { AppInitGate } from '@/components/app-init-gate/app-init-gate';
import { SwitchCountryWithoutLocation } from '@/components/country-switch/switch-country';
import { LocalitySelection, LocalitySelectionLoader } from '@/components/locality-selection/locality-selection';
import { AddressView } from '@/components/locality-selection/saved-address';
import { useDeviceLocation } from '@/components/locality-selection/use-device-location';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/location';
import type { RouteParams } from '@/core/routes';
import { ScreenSpacing, Text, typography } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { getLocationOfSavedAddress } from '@/features/location/saved-address-location';
import { getMatchingAddress } from '@/state/address-model';
import { useSavedAddresses } from '@/state/addresses';
import { useCountryCode } from '@/state/app-init';
import { usePincode } from '@/state/location-info';

const { CONFIRM_ADDRESS, DELIVERY_TO_BELOW_ADDRESS, YES, DELIVERY_NEW_ADDRESS } = AppStrings.localitySelection;

/** The selected locality, and the saved address in it. A popup asks which of the two to deliver to. */
interface Question {
  address: AddressModel;
  location: LocationInfo;
}

function HomeLocalitySelection() {
  const navigation = useNavigation();
  const { city = '', pincode, hasGeoLocationError = false } = useRoute<RouteProp<RouteParams, 'HomeLocalitySelection'>>().params ?? {};
  const countryCode = useCountryCode() ?? '';
  const currentPincode = usePincode();
  const savedAddresses = useSavedAddresses();
  const deliverTo = useDeliverWithLoader();
  const [question, setQuestion] = useState<Question | null>(null);
  const [hasNoPincode, setHasNoPincode] = useState(hasGeoLocationError);

  function select(location: LocationInfo): Promise<void> | void {
    const address = getMatchingAddress({ addresses: savedAddresses, locationInfo: location });
    if (address) setQuestion({ address, location });
    else return deliverTo({ location });
  }

  const deviceLocation = useDeviceLocation({
    countryCode,
    onFailure: () => undefined,
    onLocation(result) {
      if (result.kind === 'served') return select(result.location);
      if (result.kind === 'otherCountry') return setHasNoPincode(true);
      navigation.navigate('HomeLocalitySelection', {
        city: result.kind === 'localityUnknown' ? result.city : '',
        pincode: result.pincode,
        hasGeoLocationError: true,
      });
    },
  });

  function answer(usesSavedAddress: boolean): void {
    if (!question) return;
    setQuestion(null);
    const { address, location } = question;
    if (usesSavedAddress) void deliverTo({ address, location: getLocationOfSavedAddress(address) });
    else void deliverTo({ location: { ...location, geoLat: '', geoLng: '' } });
  }

  return (
    <>
      <SwitchCountryWithoutLocation />
      <LocalitySelection
        // Reset the selection when the device location returns another city or pincode.
        key={`${city}${pincode ?? ''}`}
        countryCode={countryCode}
        subCity={city}
        pincodeFromAPi={pincode || currentPincode}
        // `pincode` is from the device location, so prefill it. Prefill the current pincode only if there are no saved addresses,
        // because the list of its localities would hide them.
        canPrefill={Boolean(pincode) || !savedAddresses.length}
        hasGeoLocationError={hasNoPincode || deviceLocation.isPermissionDenied}
        handleUseCurrentLocation={() => void deviceLocation.locate()}
        savedAddresses={savedAddresses}
        hidePopularCity
        onSelectLocality={(location) => void select(location)}
      />
      {deviceLocation.popup}
      <ConfirmationPopup
        visible={question !== null}
        title={CONFIRM_ADDRESS}
        body={
          <View>
            <Text style={styles.question}>{DELIVERY_TO_BELOW_ADDRESS}</Text>
            {question && <AddressView alignTextWithIcon savedAddress={question.address} />}
          </View>
        }
        okText={YES}
        cancelText={DELIVERY_NEW_ADDRESS}
        onOkPress={() => answer(true)}
        onClose={() => answer(false)}
        disableTextTransform
      />
    </>
  );
}

/** Lets the customer change the delivery location by pincode, locality, saved address or device location. */
export const HomeLocalitySelectionScreen = () => (
  <AppInitGate placeholder={<LocalitySelectionLoader />}>
    <HomeLocalitySelection />
  </AppInitGate>
);

const styles = StyleSheet.create({ question: { ...typography.body.default, marginVertical: ScreenSpacing.SMALL } });
