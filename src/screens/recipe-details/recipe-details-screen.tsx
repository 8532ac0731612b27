import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import type { RouteParams } from '@/core/routes';
import { BorderRadius, colors } from '@/design-system';
import { FullScreenLoader } from '@/design-system/full-screen-loader';

import { RecipeDetails } from './recipe-details';

export function RecipeDetailsScreen() {
  const navigation = useNavigation();
  const { recipeId, urlKey } = useRoute<RouteProp<RouteParams, 'RecipeDetails'>>().params;
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      <View style={styles.card}>
        <RecipeDetails recipeId={recipeId} urlKey={urlKey} onClose={navigation.goBack} />
        <View style={styles.close}>
          <NavigationTransparentButton iconName="close-outline" iconSize={24} onPress={navigation.goBack} testID="closeButton" />
        </View>
      </View>
      <FullScreenLoader />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.overlay.caption },
  card: { width: '90%', height: '95%', borderRadius: BorderRadius.EXTRA_LARGE, overflow: 'hidden', backgroundColor: colors.neutral.white },
  close: { position: 'absolute', top: 4, right: 4 },
});
