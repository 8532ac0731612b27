import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { Icon, IconSizes, Text, colors, typography } from '@/design-system';
import { getMapLink } from '@/features/orders/contact-links';
import { links } from '@/platform/links';
import { useNearByStore } from '@/state/app-init';

/** Nearby stores that customers can visit, with links to a map. */
export function StoreDetails() {
  const stores = useNearByStore();
  if (!stores.length) return null;
  return (
    <View>
      <Text accessibilityRole="header" style={styles.heading}>
        {AppStrings.Contact.VISIT_STORE}
      </Text>
      {stores.map(({ address = '', name = '', latlong }) => {
        const { lat, long } = latlong ?? {};
        const link = Number(lat) && Number(long) ? getMapLink({ name, lat: Number(lat), long: Number(long) }) : '';
        return (
          <View key={`${name}${address}`} style={styles.row}>
            <Text style={styles.address}>{address}</Text>
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`Show ${name} on a map`}
              disabled={!link}
              hitSlop={4}
              onPress={() => void to(links.openExternally(link))}
              style={styles.map}
              testID={`goToMap-${name}`}
            >
              <Icon name="location-outline" size={IconSizes.MEDIUM} color={colors.gray.medium} />
            </Pressable>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { ...typography.title.bold, marginBottom: 8, textAlign: 'center', color: colors.accent.primary },
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  address: { ...typography.body.default, width: '90%', color: colors.gray.medium },
  map: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
});
