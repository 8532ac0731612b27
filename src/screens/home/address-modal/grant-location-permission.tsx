import { StyleSheet, View } from 'react-native';

import { LocationObstaclePopup } from '@/components/location-prompts/location-obstacle-popup';
import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';

import { useLocationPermission } from './use-location-permission';

const { ENABLE, GRANT_LOCATION_PERMISSION_FOR_DELIVERY, LOCATION_PERMISSION_IS_OFF } = AppStrings.geolocation;

export function GrantLocationPermission() {
  const permission = useLocationPermission();
  if (permission.isLocationPermissionGranted) return null;
  return (
    <View style={styles.banner}>
      <View style={styles.texts}>
        <View style={styles.titleRow}>
          <Icon name="locate" size={20} color={colors.accent.primary} />
          <Text style={styles.title}>{LOCATION_PERMISSION_IS_OFF}</Text>
        </View>
        <Text style={styles.text}>{GRANT_LOCATION_PERMISSION_FOR_DELIVERY}</Text>
      </View>
      <Button
        size={ButtonSize.SMALL}
        title={ENABLE}
        onPress={() => void permission.grantPermissionAndGetLocation()}
        testID="enableLocation"
      />
      <LocationObstaclePopup
        obstacle={permission.isNoLocationService ? 'service' : null}
        onClose={permission.closeLocationServiceErrorPopup}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderBottomColor: colors.line.light,
  },
  texts: { width: '80%', flexShrink: 1, gap: 4 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
  title: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  text: { ...typography.body.extraSmall, color: colors.gray.dark },
});
