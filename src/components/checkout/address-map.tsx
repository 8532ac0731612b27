import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BottomCard } from '@/components/map-provider/bottom-card';
import { KlvMap } from '@/components/map-provider/leaflet-provider';
import { useTopInsetOnTransparentHeader } from '@/components/top-inset';
import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import type { GeoPoint, ReverseGeocodeModel } from '@/core/records/location';
import { to } from '@/core/result';
import { toStringSafe } from '@/core/texts';
import { BorderRadius, Button, ButtonSize, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { LARGE_BUTTON_HEIGHT } from '@/design-system/button-styles';
import { FullScreenLoader } from '@/design-system/full-screen-loader';
import { runWithLoader } from '@/design-system/loader';
import { LocalImage } from '@/design-system/local-image';
import { Modal } from '@/design-system/modal';
import { showErrorToast } from '@/design-system/toasts';
import { SHADOW_DEFAULT } from '@/design-system/tokens';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { useIsScreenFocused } from '@/design-system/open-modals';
import { doesPinMatch } from '@/features/checkout/pin-check';
import { useReverseGeocodeLocation } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { useCountryCode } from '@/state/app-init';
import { useIsGCC } from '@/state/location-info';

import marker from '../../../assets/png/map-marker-black.png';

const texts = AppStrings.address;

const FIELDS = ['firstname', 'flat_no', 'block_name', 'street1', 'street2', 'street3', 'street4', 'city'] as const;

/** Joins the fields of an address. Omits the pincode in GCC countries, where it is the same for the whole country. */
function useFormattedAddress(address: AddressModel): string {
  const isGCC = useIsGCC();
  const lines = [...FIELDS.map((field) => address[field]), isGCC ? '' : address.postcode];
  return lines
    .map((line) => toStringSafe(line).trim())
    .filter(Boolean)
    .join(', ');
}

interface Props {
  address: AddressModel;
  start: MapCenter;
  screenName: string;
  /** Called with the confirmed map pin, or without a pin if it doesn't match the address or the customer closes the map. */
  onClose: (pin?: GeoPoint) => void;
}

/** Full-screen map on which the customer marks the exact position of an address. */
export function AddressMap({ address, start, screenName, onClose }: Props) {
  const paddingTop = useTopInsetOnTransparentHeader();
  const formattedAddress = useFormattedAddress(address);
  // Leaves the same margin above the map as the button needs below, so that the centre of the map is in the middle of the window.
  const margin = useBottomInset() + LARGE_BUTTON_HEIGHT + ScreenSpacing.DEFAULT;
  const locate = useReverseGeocodeLocation({ countryCode: useCountryCode() ?? '' });
  const [center, setCenter] = useState(start);
  const moved = useRef(start);
  const isClosed = useRef(false);
  // The map unmounts when a deep link opens another screen. Store its position, so that the map returns to the marked point.
  const isInFront = useIsScreenFocused();
  useEffect(() => {
    if (!isInFront) setCenter(moved.current);
  }, [isInFront]);

  function close(pin?: GeoPoint): void {
    if (isClosed.current) return;
    isClosed.current = true;
    appData.setAddressIdForRecentlyShownMap(address.entity_id);
    onClose(pin);
  }

  /** Returns the device's location. If that fails while the map is open, shows an error toast. */
  async function locateDevice(): Promise<ReverseGeocodeModel> {
    const [error, here] = await to(locate());
    if (!error) return here;
    if (!isClosed.current) showErrorToast({ error });
    throw error;
  }

  /** Moves the map to the device's location. A loader blocks taps meanwhile, so that the customer can't confirm the old position. */
  async function goToCurrentLocation(): Promise<void> {
    const [, here] = await to(runWithLoader(locateDevice));
    if (!here) return;
    moved.current = { lat: Number(here.lat), lng: Number(here.lng) };
    setCenter(moved.current);
  }

  const confirm = useOneAtATime(async () => {
    const pin = { lat: String(moved.current.lat), lng: String(moved.current.lng) };
    const [error, isMatch] = await to(runWithLoader(() => doesPinMatch({ pin, address, screenName }, locateDevice)));
    // The back button can close the map while the pin is checked. The customer has then already continued without this pin.
    if (error || isClosed.current) return;
    if (!isMatch) showErrorToast({ message: texts.validations.LOCATION_DOES_NOT_MATCH });
    close(isMatch ? pin : undefined);
  });

  return (
    <Modal visible animationType="slide" onRequestClose={() => close()}>
      <View style={styles.page}>
        <View style={[styles.map, { top: margin, bottom: margin }]}>
          <KlvMap center={center} onMapDrag={(point) => (moved.current = point)} />
        </View>
        <View style={styles.aim}>
          <View style={styles.tip}>
            <Text style={styles.tipText}>{texts.WE_WILL_DELIVER_HERE}</Text>
          </View>
          <LocalImage source={marker} style={styles.marker} />
        </View>
        <View style={[styles.top, { paddingTop }]}>
          <View style={styles.row}>
            <Text accessibilityRole="header" style={styles.title}>
              {texts.SELECT_DELIVERY_LOCATION}
            </Text>
            <Pressable accessibilityRole="button" hitSlop={14} onPress={() => close()} testID="closeMapSheet">
              <Text style={styles.close}>{texts.CLOSE}</Text>
            </Pressable>
          </View>
          <Text style={styles.address}>{formattedAddress}</Text>
          <Text style={styles.note}>{texts.MOVE_PIN_TO_MARK_LOCATION}</Text>
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={AppStrings.localitySelection.USE_CURRENT_LOCATION}
          onPress={() => void goToCurrentLocation()}
          style={styles.locate}
          testID="currentLocation"
        >
          <Icon name="locate" size={24} />
        </Pressable>
        <BottomCard style={styles.bottom}>
          <Button size={ButtonSize.LARGE} title={texts.CONFIRM_LOCATION} onPress={() => void confirm()} testID="continueButton" />
        </BottomCard>
      </View>
      <FullScreenLoader />
    </Modal>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background.medium },
  map: { position: 'absolute', left: 0, right: 0 },
  aim: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  marker: { position: 'absolute', bottom: '50%', alignSelf: 'center', width: 36, height: 36 },
  tip: {
    position: 'absolute',
    top: '36%',
    left: '34%',
    padding: ScreenSpacing.SMALL,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.black,
  },
  tipText: { ...typography.body.small, color: colors.neutral.white },
  top: { ...SHADOW_DEFAULT, gap: 6, paddingHorizontal: ScreenSpacing.DEFAULT, paddingBottom: 12, backgroundColor: colors.neutral.white },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingTop: 12 },
  title: { ...typography.title.bold },
  close: { ...typography.subtitle.default, color: colors.accent.primary },
  address: { ...typography.body.default },
  note: { ...typography.body.small, color: colors.gray.medium },
  locate: {
    ...SHADOW_DEFAULT,
    position: 'absolute',
    bottom: '20%',
    right: '5%',
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: colors.neutral.white,
  },
  bottom: { position: 'absolute', bottom: 0, left: 0, right: 0 },
});
