import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppFooter } from '@/components/app-footer/app-footer';
import { useLeaveIf } from '@/components/use-leave-if';
import { WidgetPage } from '@/components/widget-page/widget-page';
import { WidgetPages } from '@/core/constants';
import { ScreenSpacing, colors } from '@/design-system';
import { useAreCategoriesLoaded } from '@/features/launch/daily-store-categories';
import { useKlvdCategories } from '@/state/categories';
import { useKlvdCategoryLabel } from '@/state/delivery-time';

/**
 * Screen of KLV Daily. If there are fewer than two categories to show, redirects to the home screen, which lists a single category
 * among the others.
 */
export function GroceriesScreen() {
  const navigation = useNavigation();
  const title = useKlvdCategoryLabel();
  useEffect(() => {
    if (title) navigation.setOptions({ title });
  }, [navigation, title]);

  const areCategoriesKnown = useAreCategoriesLoaded();
  const isEmpty = useKlvdCategories().length <= 1 && areCategoriesKnown;
  useLeaveIf(isEmpty, () => navigation.navigate('HomeTab', { screen: 'Home' }));

  const [footerHeight, setFooterHeight] = useState(0);
  return (
    <View style={styles.screen}>
      <WidgetPage page={WidgetPages.GROCERIES} topSpace={ScreenSpacing.EXTRA_LARGE} bottomSpace={footerHeight} />
      <AppFooter showViewCart onHeightChange={setFooterHeight} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.neutral.white } });
