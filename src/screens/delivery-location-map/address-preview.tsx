/*
 * Renders the card below the map, from a loading placeholder to the address with its confirm
 * button. Which card appears depends on whether reverse geocoding is disabled, whether the place
 * has arrived and whether serviceability is being checked. It holds no state: the parent owns the
 * location and gets every press through a callback. The confirm button is missing from both
 * placeholders, so a location can't be confirmed before it is ready.
 */
import { StyleSheet, View } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { SavedAddressItem } from '@/components/address-search/saved-address-item';
import { LocateMe } from '@/components/location-prompts/locate-me';
import { BottomCard } from '@/components/map-provider/bottom-card';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import type { GeocodedLocation } from '@/core/records/location';
import {
  Button,
  ButtonSize,
  ButtonTypes,
  CustomIconNames,
  FontWeights,
  Icon,
  ScreenSpacing,
  Text,
  colors,
  typography,
} from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { getAddressLabel } from '@/state/address-model';

/**
 * These labels are read once when the module loads, not on each render.
 */
const { CHANGE, CONFIRM_LOCATION } = AppStrings.deliverLocationMap;

interface AddressPreviewProps {
  /** The place under the pin. Undefined until the server has returned it. */
  addressData?: GeocodedLocation;
  /**
   * If set, this saved address is shown instead of the place under the pin, with a note that the
   * location will be saved for it.
   */
  addressToEdit: AddressModel | null;
  /**
   * If true, the card has no address, no change button and no note. Only the confirm button
   * remains.
   */
  isReverseGeocodeDisabled: boolean;
  /**
   * Matters only while reverse geocoding is disabled. Otherwise the missing addressData is what
   * triggers the placeholder.
   */
  checkingLocationServiceability: boolean;
  canShowLocateMe: boolean;
  onConfirmLocationPress: () => void;
  setCurrentLocationOfUser: () => void;
  onChangeAddressPress: () => void;
}

/**
 * Imitates the layout of the full card: a row for the address and the change button, two lines of
 * text and a block for the confirm button.
 */
function LoadingCard() {
  return (
    <BottomCard style={styles.loading} aria-busy>
      <View style={styles.loadingRow}>
        <SkeletonLoader width="30%" height={20} />
        <SkeletonLoader width="50%" height={30} />
      </View>
      <SkeletonLoader width="100%" height={20} />
      <SkeletonLoader width="100%" height={20} />
      <SkeletonLoader width="100%" height={40} />
    </BottomCard>
  );
}

/**
 * The label and the formatted address are independent: either can be missing, and its element is
 * then left out instead of leaving a gap.
 */
function PlaceSummary({ place }: { place: GeocodedLocation }) {
  const label = getAddressLabel(place);
  return (
    <>
      {label ? (
        <View style={styles.label}>
          <Icon name={CustomIconNames.LOCATION} size={22} color={colors.accent.primary} />
          <Text numberOfLines={2} style={styles.labelText} testID="placeLabel">
            {label}
          </Text>
        </View>
      ) : null}
      {place.formattedAddress ? <Text style={styles.line}>{place.formattedAddress}</Text> : null}
    </>
  );
}

/** Shows the address and the button that confirms the location under the pin. */
export function AddressPreview({
  addressData,
  addressToEdit,
  isReverseGeocodeDisabled,
  checkingLocationServiceability,
  canShowLocateMe,
  onConfirmLocationPress,
  setCurrentLocationOfUser,
  onChangeAddressPress,
}: AddressPreviewProps) {
  // Without reverse geocoding there is no address to wait for, so the serviceability check alone
  // decides when the button may appear. The placeholder is a single block because the finished
  // card will hold just that button.
  if (isReverseGeocodeDisabled && checkingLocationServiceability) {
    return (
      <BottomCard aria-busy>
        <SkeletonLoader width="100%" height={40} />
      </BottomCard>
    );
  }
  // From here on, addressData is set unless reverse geocoding is disabled. The second half of the
  // condition matters: without it, the card would stay in its loading state for good when no
  // address is ever requested.
  if (!addressData && !isReverseGeocodeDisabled) return <LoadingCard />;

  // Starts locating the device first and then reports the press, without waiting for a position.
  // The event therefore counts presses, not successful locations.
  function handleLocateMePress(): void {
    setCurrentLocationOfUser();
    Analytics.onboarding.map.trackClickLocateMe();
  }

  return (
    <View>
      {canShowLocateMe && (
        <View style={styles.locateMe}>
          <LocateMe onPress={handleLocateMePress} />
        </View>
      )}
      <BottomCard>
        {!isReverseGeocodeDisabled && addressData && (
          <View style={styles.row}>
            <View style={styles.address}>
              {addressToEdit ? (
                <SavedAddressItem address={addressToEdit} hideIcon hideSelectedLabel />
              ) : (
                <PlaceSummary place={addressData} />
              )}
            </View>
            <View style={styles.change}>
              <Button
                size={ButtonSize.SMALL}
                type={ButtonTypes.CLEAR}
                title={CHANGE}
                onPress={onChangeAddressPress}
                testID="changeAddress"
              />
            </View>
          </View>
        )}
        {!isReverseGeocodeDisabled && addressToEdit && <Text style={styles.note}>This location will be saved for the address</Text>}
        <Button
          size={ButtonSize.LARGE}
          title={CONFIRM_LOCATION}
          titleStyle={styles.bold}
          onPress={onConfirmLocationPress}
          testID="confirmLocation"
        />
      </BottomCard>
    </View>
  );
}

/**
 * The address and the change button share the row at 7 to 3, so a long address wraps within 70% of
 * the width instead of pushing the button out. The label may shrink for the same reason, which
 * keeps its icon in view.
 */
const styles = StyleSheet.create({
  loading: { minHeight: 190 },
  loadingRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  locateMe: { alignSelf: 'center', marginBottom: ScreenSpacing.DEFAULT },
  row: { flexDirection: 'row' },
  address: { flex: 7, gap: ScreenSpacing.EXTRA_SMALL },
  change: { flex: 3, alignItems: 'flex-end' },
  label: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
  labelText: { ...typography.title.bold, flexShrink: 1 },
  line: { ...typography.body.small, color: colors.gray.dark },
  note: { ...typography.body.small, color: colors.gray.medium, textAlign: 'center' },
  bold: { fontWeight: FontWeights.BOLD },
});
