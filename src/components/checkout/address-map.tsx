import { useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LocateMe } from '@/components/location-prompts/locate-me';
import { BottomCard } from '@/components/map-provider/bottom-card';
import { CentrePin } from '@/components/map-provider/centre-pin';
import { MapProviderFactory } from '@/components/map-provider/map-provider-factory';
import { useTopInset } from '@/components/top-inset';
import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import type { GeoPoint } from '@/core/records/place';
import { to } from '@/core/result';
import { Button, ButtonSize, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FullScreenLoader } from '@/design-system/full-screen-loader';
import { runWithLoader } from '@/design-system/loader';
import { Modal } from '@/design-system/modal';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { doesPinMatch } from '@/features/checkout/pin-check';
import { useReverseGeocodeLocation } from '@/features/location/location-api';
import type { MapCenter } from '@/features/location/map-provider-config';
import { getAddressWithName } from '@/state/address-model';
import { useCountryCode } from '@/state/app-init';

const texts = AppStrings.address;

interface Props {
  address: AddressModel;
  start: MapCenter;
  screenName: string;
  /** With the pin that was accepted, or without one. */
  onClose: (pin?: GeoPoint) => void;
}

/** Has the shopper mark the very door of an address. */
export function AddressMap({ address, start, screenName, onClose }: Props) {
  const paddingTop = useTopInset();
  const findPhone = useReverseGeocodeLocation({ countryCode: useCountryCode() ?? '' });
  const [center, setCenter] = useState(start);
  const moved = useRef(start);
  const isClosed = useRef(false);

  function close(pin?: GeoPoint): void {
    if (isClosed.current) return;
    isClosed.current = true;
    appData.setAddressIdForRecentlyShownMap(address.entity_id);
    onClose(pin);
  }

  async function goToCurrentLocation(): Promise<void> {
    const [error, here] = await to(runWithLoader(findPhone));
    if (error) return showErrorToast({ error });
    moved.current = { lat: Number(here.lat), lng: Number(here.lng) };
    setCenter(moved.current);
  }

  const confirm = useOneAtATime(async () => {
    const pin = { lat: String(moved.current.lat), lng: String(moved.current.lng) };
    const [error, isMatch] = await to(runWithLoader(() => doesPinMatch({ pin, address, screenName }, findPhone)));
    if (error) return showErrorToast({ error });
    if (!isMatch) showErrorToast({ message: texts.validations.LOCATION_DOES_NOT_MATCH });
    close(isMatch ? pin : undefined);
  });

  return (
    <Modal visible animationType="slide" onRequestClose={() => close()}>
      <View style={[styles.top, { paddingTop }]}>
        <View style={styles.row}>
          <Text accessibilityRole="header" style={styles.title}>
            {texts.SELECT_DELIVERY_LOCATION}
          </Text>
          <Pressable accessibilityRole="button" hitSlop={14} onPress={() => close()} testID="closeMapSheet">
            <Text style={styles.close}>{texts.CLOSE}</Text>
          </Pressable>
        </View>
        <Text style={styles.address}>{getAddressWithName(address)}</Text>
        <Text style={styles.note}>{texts.MOVE_PIN_TO_MARK_LOCATION}</Text>
      </View>
      <View style={styles.map}>
        <MapProviderFactory center={center} onMapDrag={(point) => (moved.current = point)} />
        <CentrePin isSavedAddress isTipShown />
        <View style={styles.locate}>
          <LocateMe onPress={() => void goToCurrentLocation()} />
        </View>
      </View>
      <BottomCard>
        <Button size={ButtonSize.LARGE} title={texts.CONFIRM_LOCATION} onPress={() => void confirm()} testID="continueButton" />
      </BottomCard>
      <FullScreenLoader />
    </Modal>
  );
}

const styles = StyleSheet.create({
  top: { gap: 6, paddingHorizontal: ScreenSpacing.DEFAULT, paddingBottom: 12, backgroundColor: colors.neutral.white },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...typography.title.bold },
  close: { ...typography.subtitle.default, color: colors.accent.primary },
  address: { ...typography.body.default },
  note: { ...typography.body.small, color: colors.gray.medium },
  map: { flex: 1 },
  locate: { position: 'absolute', bottom: 24, alignSelf: 'center' },
});
