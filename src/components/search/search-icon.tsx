import { useNavigation } from '@react-navigation/native';
import { Pressable } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, Icon, colors } from '@/design-system';
import { useSearchScreenVersion } from '@/features/catalogue/catalogue-config';

/** Header button that opens the search. */
export function SearchIcon({ marginRight = 0 }: { marginRight?: number }) {
  const navigation = useNavigation();
  const route = useSearchScreenVersion();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={AppStrings.search.SEARCH}
      hitSlop={12}
      onPress={() => navigation.navigate(route)}
      style={{ marginRight }}
      testID="goToSearch"
    >
      <Icon name={CustomIconNames.SEARCH} size={24} color={colors.neutral.black} />
    </Pressable>
  );
}
