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

/** The title of a list, the way back and the way to the search. */
export function useListHeader({ categoryId, isMarket, hasShadow, hidesSearch }: ListHeader): void {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    const title = <ProductScreenHeaderComponent categoryId={categoryId} />;
    // The way back from the sister market stands at the left. An iPhone keeps each title in the middle.
    const isBesideBack = isMarket && Platform.OS === 'ios';
    navigation.setOptions({
      headerShadowVisible: hasShadow,
      headerTitle: () => (isBesideBack ? null : title),
      headerTitleAlign: isMarket ? 'left' : 'center',
      // Also without that title: a banner may have led on from the sister market to a list on this very page.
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
    // It stays away from the lists that the shopper goes on to.
    if (hidesSearch) navigation.setOptions({ headerRight: undefined });
  }, [navigation, hidesSearch]);
}

const styles = StyleSheet.create({
  wayBack: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
});
