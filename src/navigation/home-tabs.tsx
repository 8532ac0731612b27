/*
 * Builds the bottom tabs of the home page and refreshes stores and configuration when the tabs
 * open and when a tab gains focus. HomeTab holds the tabs back behind a gate; behind it, Tabs
 * turns the TABS table into navigator screens that share their listeners, frame and tab bar. The
 * refresh writes to the shared store first and then starts its requests in the background, so no
 * tab waits for them.
 */
import { createBottomTabNavigator, type BottomTabBarProps, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { useEffect, type ComponentType } from 'react';

import { Analytics } from '@/analytics/analytics';
import { AppInitGate } from '@/components/app-init-gate/app-init-gate';
import { SearchIcon } from '@/components/search/search-icon';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import type { TabParams } from '@/core/routes';
import { FONT_FAMILY, FontWeights, HEADER_FONT_SIZE } from '@/design-system';
import { retryDailyStoreCategories } from '@/features/launch/daily-store-categories';
import { refetchAppData } from '@/features/launch/refetch-app-data';
import { refreshStaleConfiguration } from '@/features/launch/refresh-configuration';
import { HomeLoadingScreen } from '@/screens/home-loading/home-loading-screen';
import { HomeScreen } from '@/screens/home/home-screen';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { useCartItemCount } from '@/state/cart';
import { closeMembershipSheet } from '@/state/membership-sheet';

import { HomeTabBar } from './home-tab-bar';
import { lazyScreen } from './lazy-screen';
import { inScreenFrame } from './screen-frame';
import { useInitMoEngageNotifications } from './launch-tasks';

const HomeTabStack = createBottomTabNavigator<TabParams>();

interface Tab {
  name: keyof TabParams;
  screen: ComponentType;
  options: BottomTabNavigationOptions;
}

/**
 * The order here is the order of the tabs, and the first entry opens at the start because the
 * navigator names no initial route. lazyScreen() must be called here and not during rendering: a
 * new component type on each render would make React unmount the screen and lose its state.
 */
const TABS: Tab[] = [
  {
    name: 'Home',
    screen: HomeScreen,
    options: { headerShown: false, freezeOnBlur: true },
  },
  {
    name: 'Favorites',
    screen: lazyScreen(() => import('@/screens/favorites/favorites-screen'), 'FavoritesScreen'),
    options: {
      title: AppStrings.screenTitle.FAVORITES,
      headerShadowVisible: true,
      headerRight: () => <SearchIcon marginRight={16} />,
      freezeOnBlur: true,
    },
  },
  {
    name: 'Categories',
    screen: lazyScreen(() => import('@/screens/categories/categories-screen'), 'CategoriesScreen'),
    options: { title: AppStrings.screenTitle.CATEGORIES },
  },
  {
    name: 'Cart',
    screen: lazyScreen(() => import('@/screens/cart/cart-screen'), 'CartScreen'),
    options: { title: AppStrings.screenTitle.CART, freezeOnBlur: true },
  },
  {
    name: 'Account',
    screen: lazyScreen(() => import('@/screens/account/account-screen'), 'AccountScreen'),
    options: { headerShown: false, freezeOnBlur: true },
  },
];

/** Allows the stores to change again and refreshes outdated ones, because a customer who sees a home tab has left the checkout. */
function refreshStores(): void {
  // Set before the refetch starts, so that code reading this atom on the way already finds the
  // stores allowed to change.
  store.set(canRefreshLocationWriteAtom, true);
  // The configuration is checked only after the refetch has succeeded, so the two never run side
  // by side from here. `void` marks that the caller doesn't wait.
  void refetchAppData().then(refreshStaleConfiguration);
}

const listeners = ({ route }: { route: { name: keyof TabParams } }) => ({
  // Runs on each press, also on the tab that is already open, and doesn't prevent the default, so
  // the navigator still switches tabs.
  tabPress() {
    closeMembershipSheet();
    Analytics.trackHomeTabClick({ tabName: route.name });
  },
  // Runs when a tab gains focus, however that came about. Pressing the open tab doesn't get here,
  // so it causes no refresh.
  focus: () => {
    refreshStores();
    void retryDailyStoreCategories();
  },
});

const renderTabBar = (props: BottomTabBarProps) => <HomeTabBar {...props} />;

function Tabs() {
  // The first tab gets no `focus` event if the home screen showed a skeleton before the tabs.
  useEffect(refreshStores, []);
  const cartItemCount = useCartItemCount();
  // An empty cart gives undefined instead of 0, so the Cart tab gets no badge value. With 3 items,
  // its `tabBarBadge` is 3.
  const badges: Partial<Record<keyof TabParams, number>> = { Cart: cartItemCount || undefined };
  return (
    <HomeTabStack.Navigator
      screenListeners={listeners}
      screenLayout={inScreenFrame}
      tabBar={renderTabBar}
      screenOptions={{
        headerShadowVisible: false,
        headerTitleAlign: 'center',
        headerTitleAllowFontScaling: false,
        headerTitleStyle: { fontFamily: FONT_FAMILY, fontWeight: FontWeights.MEDIUM, fontSize: HEADER_FONT_SIZE },
      }}
    >
      {TABS.map((tab) => (
        <HomeTabStack.Screen
          key={tab.name}
          name={tab.name}
          component={tab.screen}
          options={{ tabBarBadge: badges[tab.name], ...tab.options }}
        />
      ))}
    </HomeTabStack.Navigator>
  );
}

/** Shows the home tabs once the configuration has loaded. */
export function HomeTab() {
  // Called outside the gate, so the permission request doesn't wait for the configuration. Moved
  // into Tabs, it would run only once the placeholder is gone.
  useInitMoEngageNotifications();
  return (
    <AppInitGate placeholder={<HomeLoadingScreen />}>
      <Tabs />
    </AppInitGate>
  );
}
