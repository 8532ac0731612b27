import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Analytics } from '@/analytics/analytics';
import { LocateMe } from '@/components/location-prompts/locate-me';
import { LocationObstaclePopup } from '@/components/location-prompts/location-obstacle-popup';
import { NoLocationPermission } from '@/components/location-prompts/no-location-permission';
import { useLocateDevice } from '@/components/location-prompts/use-locate-device';
import { BottomCard, CheckFailedCard } from '@/components/map-provider/bottom-card';
import { CentrePin } from '@/components/map-provider/centre-pin';
import { MapProviderFactory } from '@/components/map-provider/map-provider-factory';
import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { AppStrings } from '@/core/app-strings';
import type { AddressModel } from '@/core/records/address';
import type { GeocodedLocation } from '@/core/records/location';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, CustomIconNames, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { InfoPopup } from '@/design-system/info-popup';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { getAddressLabel, getAddressString } from '@/state/address-model';

import { FLOW, useAddressPin } from './use-address-pin';

const texts = AppStrings.address;
const { map } = Analytics.onboarding;

/** Shows the label and the text of `place`, or those of the address if `place` is undefined. */
function Preview({ address, place }: { address: AddressModel | null; place: GeocodedLocation | undefined }) {
  const label = place ? getAddressLabel(place) : address?.address_label;
  const line = place
    ? place.formattedAddress || [place.houseName, place.street, place.locality].filter(Boolean).join(', ')
    : address?.address_line || getAddressString({ address });
  if (!line) return <Text style={styles.note}>{texts.MOVE_PIN_TO_MARK_LOCATION}</Text>;
  return (
    <View style={styles.preview}>
      <Icon name={CustomIconNames.LOCATION_FILL} size={20} color={colors.accent.primary} />
      <View style={styles.texts}>
        {label ? (
          <Text numberOfLines={2} style={styles.label}>
            {label}
          </Text>
        ) : null}
        <Text numberOfLines={2} style={styles.line}>
          {line}
        </Text>
      </View>
    </View>
  );
}

/** Map on which the customer moves the pin to the front door of a new or saved address. */
export function AddressFormWithMapScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { params } = useRoute<RouteProp<RouteParams, 'AddressFormWithMapScreen'>>();
  const { top: paddingTop } = useSafeAreaInsets();
  const pin = useAddressPin(params);
  const { address, checkingLocationServiceability: isChecking, isNonServiceable, hasReverseGeocodingFailed } = pin;
  const deviceLocation = useLocateDevice(pin.setCenter, FLOW.flow);
  const [isPopupClosed, setPopupClosed] = useState(false);
  // Show the popup again for the next non-serviceable location.
  if (!isNonServiceable && isPopupClosed) setPopupClosed(false);

  function locate(): void {
    void deviceLocation.locate();
    map.trackClickLocateMe(FLOW);
  }
  const permissionBanner = deviceLocation.isPermissionMissing && (
    <NoLocationPermission onPress={() => void to(deviceLocation.enableLocationPermissionFromSettings())} />
  );
  // The card with the retry button contains the permission banner. Don't show a second one above the card.
  const isBannerInCard = hasReverseGeocodingFailed && deviceLocation.isPermissionMissing;

  return (
    <View style={styles.page}>
      {pin.center && (
        <View style={StyleSheet.absoluteFill}>
          <MapProviderFactory center={pin.center} onMapDrag={pin.move} />
          <CentrePin isSavedAddress={params.isEdit} isTipShown={false} />
        </View>
      )}
      <View style={{ paddingTop }}>
        <NavigationTransparentButton
          iconName={CustomIconNames.ARROW_LEFT}
          onPress={navigation.goBack}
          style={styles.back}
          testID="goBack"
        />
      </View>
      <View style={styles.bottom}>
        <View style={styles.locate}>
          {!isBannerInCard && (permissionBanner || (!deviceLocation.isServiceOff && <LocateMe onPress={locate} />))}
        </View>
        <View style={styles.card}>
          {hasReverseGeocodingFailed ? (
            <CheckFailedCard onRetry={pin.retryReverseGeocoding}>{permissionBanner}</CheckFailedCard>
          ) : (
            <BottomCard aria-busy={isChecking}>
              {isChecking ? (
                <>
                  <SkeletonLoader width="60%" height={12} />
                  <SkeletonLoader width="90%" height={12} />
                  <SkeletonLoader width="100%" height={48} />
                </>
              ) : (
                <>
                  <Preview address={address} place={pin.shownLocation} />
                  <Button
                    size={ButtonSize.LARGE}
                    title={texts.CONFIRM_LOCATION}
                    disabled={isNonServiceable || !address}
                    onPress={pin.confirm}
                    testID="confirmLocationButton"
                  />
                </>
              )}
            </BottomCard>
          )}
        </View>
      </View>
      <InfoPopup
        visible={isNonServiceable && !isPopupClosed}
        title={texts.NON_SERVICEABLE_TITLE}
        body={texts.NON_SERVICEABLE_MESSAGE}
        okText={texts.NON_SERVICEABLE_OK_BTN}
        closePopup={() => setPopupClosed(true)}
      />
      <LocationObstaclePopup obstacle={deviceLocation.isServiceOff ? 'service' : null} onClose={deviceLocation.closeServicePopup} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background.light },
  back: { width: 40, height: 40, marginTop: 10 },
  bottom: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  locate: { alignSelf: 'center', marginHorizontal: ScreenSpacing.DEFAULT },
  // Not `height`: in a low window, the card has to grow with its content.
  card: { minHeight: '22%', justifyContent: 'flex-end', paddingTop: ScreenSpacing.SMALL, pointerEvents: 'box-none' },
  preview: { minHeight: 42, flexDirection: 'row', gap: 8 },
  texts: { flex: 1 },
  label: { ...typography.title.bold, fontWeight: FontWeights.BOLD },
  line: { ...typography.body.small, color: colors.gray.dark },
  note: { ...typography.body.small, textAlign: 'center', color: colors.gray.dark },
});
