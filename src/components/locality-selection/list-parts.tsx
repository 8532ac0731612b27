import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, FontWeights, Icon, ListItem, ScreenSpacing, Text, colors, typography } from '@/design-system';
import type { City } from '@/features/location/localities';

export const ITEM_SEPARATOR_HEIGHT = 1;

export const ItemSeparator = () => <View style={styles.separator} />;
export const ListItemFooter = () => <View style={styles.footer} />;

/** Alert across the full width of the screen, e.g. that the location can't be detected or that the pincode isn't serviceable. */
export function AlertStrip({ text }: { text: string }) {
  return (
    <View accessibilityRole="alert" style={styles.strip}>
      <Icon name="alert-circle-outline" size={22} color={colors.neutral.white} />
      <Text style={styles.stripText}>{text}</Text>
    </View>
  );
}

export const CityListHeader = () => (
  <Text accessibilityRole="header" style={styles.title}>
    {AppStrings.citySelection.SELECT_CITY}
  </Text>
);

interface CityListProps {
  data: City[];
  onCityPress: (name: string) => void;
  testIDPrefix?: string;
}

export function CityList({ data, onCityPress, testIDPrefix = 'city' }: CityListProps) {
  return (
    <View>
      <CityListHeader />
      {data.map(({ name, label }, position) => (
        <View key={name}>
          {position > 0 && <ItemSeparator />}
          <ListItem
            title={label}
            iconName={CustomIconNames.BUILDING}
            onPress={() => onCityPress(name)}
            testID={`${testIDPrefix}-${label}`}
          />
        </View>
      ))}
      <ListItemFooter />
    </View>
  );
}

const styles = StyleSheet.create({
  separator: { height: ITEM_SEPARATOR_HEIGHT, backgroundColor: colors.background.medium },
  footer: { height: 30 },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: ScreenSpacing.SMALL,
    marginHorizontal: -ScreenSpacing.DEFAULT,
    marginBottom: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.DEFAULT,
    backgroundColor: colors.accent.secondary,
  },
  stripText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.neutral.white, flex: 1 },
  title: { ...typography.title.semiBold, marginVertical: ScreenSpacing.SMALL },
});
