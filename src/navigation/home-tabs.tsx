import { createBottomTabNavigator, type BottomTabBarProps, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { useState, type ComponentType } from 'react';

import { Analytics } from '@/analytics/analytics';
import { AppInitGate } from '@/components/app-init-gate/app-init-gate';
import { SearchIcon } from '@/components/search/search-icon';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/cells';
import type { TabParams } from '@/core/routes';
import { FONT_FAMILY, FontWeights, HEADER_FONT_SIZE } from '@/design-system';
import { catchUpWithCheckout, useRefetchAppData } from '@/features/launch/checkout-location';
import { askAgainForDailyStore } from '@/features/launch/daily-store-categories';
import { HomeLoadingScreen } from '@/screens/home-loading/home-loading-screen';
import { HomeScreen } from '@/screens/home/home-screen';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { useCartItemCount } from '@/state/cart';
import { closeMembershipSheet } from '@/state/membership-sheet';

import { HomeTabBar } from './home-tab-bar';
import { lazyScreen } from './lazy-screen';
import { inScreenFrame } from './screen-frame';
import { useInitMoEngageNotifications } from './start-up';

const HomeTabStack = createBottomTabNavigator<TabParams>();

interface Tab {
  name: keyof TabParams;
  screen: ComponentType;
  options: BottomTabNavigationOptions;
}

/** The tabs, in their order. */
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
    options: { title: AppStrings.screenTitle.CART, headerShadowVisible: true, freezeOnBlur: true },
  },
  {
    name: 'Account',
    screen: lazyScreen(() => import('@/screens/account/account-screen'), 'AccountScreen'),
    options: { headerShown: false, freezeOnBlur: true },
  },
];

type TabInFront = { name: keyof TabParams };

const listenTo = (inFront: TabInFront) => ({ route }: { route: { name: keyof TabParams } }) => ({
  tabPress() {
    closeMembershipSheet();
    Analytics.trackHomeTabClick({ tabName: route.name });
  },
  focus: () => {
    inFront.name = route.name;
    store.set(canRefreshLocationWriteAtom, true);
    void catchUpWithCheckout();
    void askAgainForDailyStore();
  },
});

const drawTabBar = (props: BottomTabBarProps) => <HomeTabBar {...props} />;

function Tabs({ inFront }: { inFront: TabInFront }) {
  const cartItemCount = useCartItemCount();
  const badges: Partial<Record<keyof TabParams, number>> = { Cart: cartItemCount || undefined };
  return (
    <HomeTabStack.Navigator
      initialRouteName={inFront.name}
      screenListeners={listenTo(inFront)}
      screenLayout={inScreenFrame}
      tabBar={drawTabBar}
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

/** The home page and its neighbours. */
export function HomeTab() {
  useInitMoEngageNotifications();
  useRefetchAppData();
  // The tabs go while the app is configured anew; the shopper comes back to the same one.
  const [inFront] = useState<TabInFront>({ name: 'Home' });
  return (
    <AppInitGate placeholder={<HomeLoadingScreen />}>
      <Tabs inFront={inFront} />
    </AppInitGate>
  );
}
