import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { Platform, StyleSheet, View } from 'react-native';

import { SearchIcon } from '@/components/search/search-icon';
import type { Id } from '@/core/records/server-values';
import { BackButton, ScreenSpacing } from '@/design-system';

import { ProductScreenHeaderComponent } from './product-list-title';

interface ListHeader {
  categoryId: Id;
  isMarket: boolean;
  hasShadow: boolean;
  hidesSearch: boolean;
}

/** Sets the title and the buttons in the header of a product list. */
export function useListHeader({ categoryId, isMarket, hasShadow, hidesSearch }: ListHeader): void {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const title = <ProductScreenHeaderComponent categoryId={categoryId} />;
    // In Corlane Market, the title is a link to the previous screen, and belongs on the left.
    // iOS centres every `headerTitle`, so the link goes into `headerLeft` there.
    const isBesideBack = isMarket && Platform.OS === 'ios';
    navigation.setOptions({
      headerShadowVisible: hasShadow,
      headerTitle: () => (isBesideBack ? null : title),
      headerTitleAlign: isMarket ? 'left' : 'center',
      // Set `headerLeft` for every category, not only for Corlane Market. A banner there can open another category on this same screen,
      // which would otherwise keep the title of Corlane Market.
      ...(Platform.OS === 'ios' && {
        headerLeft: () => (
          <View style={styles.wayBack}>
            {navigation.canGoBack() && <BackButton goBack={navigation.goBack} />}
            {isMarket && title}
          </View>
        ),
      }),
    });
  }, [navigation, hasShadow, categoryId, isMarket]);
  useLayoutEffect(
    () => navigation.setOptions({ headerRight: () => <SearchIcon marginRight={Platform.OS === 'web' ? ScreenSpacing.DEFAULT : 0} /> }),
    [navigation],
  );
  useLayoutEffect(() => {
    // Once hidden, the search button stays hidden for the next lists on this screen.
    if (hidesSearch) navigation.setOptions({ headerRight: undefined });
  }, [navigation, hidesSearch]);
}

const styles = StyleSheet.create({
  wayBack: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
});
