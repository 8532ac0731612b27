/*
 * Works out how to describe the current delivery place and shows it in two layouts. Both
 * components read the same hook, which combines the location and the selected address from shared
 * state, so they agree on whether that address still applies. One layout shows an icon, a label
 * and optional details. The other puts the delivery time first and squeezes the place into a
 * single line below it.
 */
import { StyleSheet, View } from 'react-native';

import { FlashBadge } from '@/components/flash-badge';
import { ALL_LOCALITY, AddressLabels } from '@/core/constants';
import type { ExpressStoreConfig } from '@/core/records/slot';
import { CustomIconNames, FontWeights, Icon, Text, typography } from '@/design-system';
import { getAddressString } from '@/state/address-model';
import { useSelectedAddress } from '@/state/addresses';
import { isWithinLocation, useCityAlias, useIsGCC, useLocality, usePincode, useSubcity } from '@/state/location-info';

/**
 * An address label without an entry here gets the outline icon, through the fallback in the hook.
 */
const ICONS: Record<string, string> = {
  [AddressLabels.HOME]: CustomIconNames.HOME_ALT,
  [AddressLabels.WORK]: CustomIconNames.BUILDING,
};

/** Returns the label, icon and details of the current delivery location. */
function useDeliveryLocation() {
  const isGCC = useIsGCC();
  const [subcity, pincode, city, locality] = [useSubcity(), usePincode(), useCityAlias(), useLocality()];
  const selected = useSelectedAddress();
  // Ignore the selected address if it is no longer within the delivery location. A location from the map may have no locality.
  // Then compare only the pincode, or the city in GCC countries.
  const location = { locality: locality || ALL_LOCALITY, pincode, subcity };
  // From here on, null means either that nothing is selected or that the selection lies elsewhere.
  // With a selected pincode of 560088 and a location of 400050, the label becomes 400050 and the
  // icon the filled pin.
  const address = selected && isWithinLocation(selected, location) ? selected : null;
  const area = isGCC ? subcity : pincode;
  // The city is the last resort for the label, also for an address whose own label is empty.
  // Without an address, the details are the locality, but the placeholder for all localities
  // becomes an empty text, so that it never reaches the screen.
  return {
    label: (address ? address.address_label : area) || city,
    icon: address ? (ICONS[address.address_label] ?? CustomIconNames.LOCATION_OUTLINE) : CustomIconNames.LOCATION_FILL,
    details: address ? getAddressString({ address, isGCC, showFullAddress: false }) : locality === ALL_LOCALITY ? '' : locality,
    isUnsaved: Boolean(address?.placeId),
  };
}

interface LocationProps {
  numberOfLines: number;
  color: string;
}

/**
 * Leaves out the second row if there are no details, so that the label is centred beside the icon.
 */
export function LocationInfo({ numberOfLines, color }: LocationProps) {
  const { label, icon, details } = useDeliveryLocation();
  return (
    <View style={styles.row}>
      <Icon name={icon} size={24} color={color} />
      <View style={styles.texts}>
        <View style={styles.row}>
          <Text numberOfLines={1} style={[styles.label, { color }]}>
            {label}
          </Text>
          <Icon name="chevron-down" size={16} color={color} />
        </View>
        {details !== '' && (
          <Text numberOfLines={numberOfLines} style={[styles.details, { color }]}>
            {details}
          </Text>
        )}
      </View>
    </View>
  );
}

interface DeliveryTimeProps extends LocationProps {
  store: ExpressStoreConfig;
  /** Icon from the server that replaces the default flash icon. */
  flashIcon?: string;
}

export function DeliveryTimeInfo({ store, numberOfLines, color, flashIcon }: DeliveryTimeProps) {
  const { label, details, isUnsaved } = useDeliveryLocation();
  // An address with a `placeId` counts as unsaved and is described by its details alone. The
  // separator depends on the same flag, so the line never starts with a dash.
  const hasLabel = Boolean(label) && !isUnsaved;
  const text = [styles.details, { color }];
  // Texts from the server take precedence. Without `slot_eta_text`, a `slot_eta` of 12 is shown as
  // "12 minutes".
  return (
    <View>
      <View style={styles.row}>
        <View style={styles.shrinking}>
          <Text numberOfLines={1} style={[styles.heading, { color }]}>
            {store.slot_eta_heading || 'Delivery starting in'}
          </Text>
          <Text numberOfLines={1} style={[styles.title, { color }]}>
            {store.slot_eta_text || `${store.slot_eta} minutes`}
          </Text>
        </View>
        <FlashBadge isMoving size={32} uri={flashIcon} />
      </View>
      <View style={styles.line}>
        {hasLabel && (
          <>
            <Text numberOfLines={1} style={[text, styles.name]}>
              {label}
            </Text>
            {/* Non-breaking spaces, because normal spaces at the start or the end of a text may be dropped. */}
            <Text style={text}>{'\u00A0-\u00A0'}</Text>
          </>
        )}
        <Text numberOfLines={numberOfLines} style={[text, styles.shrinking, hasLabel && styles.besideName]}>
          {details}
        </Text>
        <Icon name="caret-down" size={12} color={color} style={styles.caret} />
      </View>
    </View>
  );
}

/**
 * The maximum widths of `name` and `besideName` add up to 150%, so both texts must also be able to
 * shrink. Otherwise, a long name and long details would push the caret out of the line.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  texts: { flexShrink: 1 },
  shrinking: { flexShrink: 1 },
  label: { ...typography.title.bold, flexShrink: 1 },
  details: { ...typography.body.small },
  line: { flexDirection: 'row', alignItems: 'center' },
  name: { flexShrink: 1, maxWidth: '80%' },
  besideName: { maxWidth: '70%' },
  caret: { marginLeft: 6 },
  heading: { ...typography.body.small, fontWeight: FontWeights.BOLD },
  title: typography.heading.default,
});
