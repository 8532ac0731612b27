import { createBottomTabNavigator, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import type { ComponentType } from 'react';

import { Analytics } from '@/analytics/analytics';
import { AppInitGate } from '@/components/app-init-gate/app-init-gate';
import { SearchIcon } from '@/components/search/search-icon';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/cells';
import { BOTTOM_TABS_HEIGHT } from '@/core/constants';
import type { TabParams } from '@/core/routes';
import { CustomIconNames, FONT_FAMILY, FontWeights, HEADER_FONT_SIZE, Icon, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useRefetchAppData } from '@/features/launch/checkout-location';
import { askAgainForDailyStore } from '@/features/launch/daily-store-categories';
import { HomeLoadingScreen } from '@/screens/home-loading/home-loading-screen';
import { HomeScreen } from '@/screens/home/home-screen';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { useCartItemCount } from '@/state/cart';
import { closeMembershipSheet } from '@/state/membership-sheet';

import { lazyScreen } from './lazy-screen';
import { inScreenFrame } from './screen-frame';
import { useInitMoEngageNotifications } from './start-up';

const HomeTabStack = createBottomTabNavigator<TabParams>();

interface Tab {
  name: keyof TabParams;
  screen: ComponentType;
  icon: string;
  focusedIcon: string;
  options: BottomTabNavigationOptions;
}

/** The tabs, in their order. */
const TABS: Tab[] = [
  {
    name: 'Home',
    screen: HomeScreen,
    icon: CustomIconNames.HOME,
    focusedIcon: CustomIconNames.HOME_FILL,
    options: { headerShown: false, freezeOnBlur: true },
  },
  {
    name: 'Favorites',
    screen: lazyScreen(() => import('@/screens/favorites/favorites-screen'), 'FavoritesScreen'),
    icon: CustomIconNames.HEART,
    focusedIcon: CustomIconNames.HEART_FILL,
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
    icon: CustomIconNames.DRAWER,
    focusedIcon: CustomIconNames.DRAWER_FILL,
    options: { title: AppStrings.screenTitle.CATEGORIES },
  },
  {
    name: 'Cart',
    screen: lazyScreen(() => import('@/screens/cart/cart-screen'), 'CartScreen'),
    icon: CustomIconNames.CART,
    focusedIcon: CustomIconNames.CARD_FILL,
    options: { title: AppStrings.screenTitle.CART, tabBarLabel: 'Cart', headerShadowVisible: true, freezeOnBlur: true },
  },
  {
    name: 'Account',
    screen: lazyScreen(() => import('@/screens/account/account-screen'), 'AccountScreen'),
    icon: CustomIconNames.USER,
    focusedIcon: CustomIconNames.USER_FILL,
    options: { headerShown: false, freezeOnBlur: true },
  },
];

const drawIcon =
  ({ icon, focusedIcon }: Tab): BottomTabNavigationOptions['tabBarIcon'] =>
  ({ focused }) => (
    <Icon
      name={focused ? focusedIcon : icon}
      size={20}
      color={focused ? colors.accent.primary : colors.neutral.black}
      style={{ marginBottom: -10 }}
    />
  );

const listeners = ({ route }: { route: { name: keyof TabParams } }) => ({
  tabPress() {
    closeMembershipSheet();
    Analytics.trackHomeTabClick({ tabName: route.name });
  },
  focus: () => {
    store.set(canRefreshLocationWriteAtom, true);
    void askAgainForDailyStore();
  },
});

function Tabs() {
  const bottomInset = useBottomInset();
  const cartItemCount = useCartItemCount();
  const badges: Partial<Record<keyof TabParams, number>> = { Cart: cartItemCount || undefined };
  return (
    <HomeTabStack.Navigator
      screenListeners={listeners}
      screenLayout={inScreenFrame}
      screenOptions={{
        tabBarActiveTintColor: colors.accent.primary,
        tabBarInactiveTintColor: colors.neutral.black,
        tabBarAllowFontScaling: false,
        tabBarLabelStyle: { fontFamily: FONT_FAMILY, fontWeight: FontWeights.MEDIUM },
        tabBarBadgeStyle: { backgroundColor: colors.accent.primary, fontFamily: FONT_FAMILY, color: colors.neutral.white },
        tabBarStyle: { height: bottomInset + BOTTOM_TABS_HEIGHT, paddingBottom: bottomInset },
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
          options={{ tabBarIcon: drawIcon(tab), tabBarButtonTestID: tab.name, tabBarBadge: badges[tab.name], ...tab.options }}
        />
      ))}
    </HomeTabStack.Navigator>
  );
}

/** The home page and its neighbours. */
export function HomeTab() {
  useInitMoEngageNotifications();
  useRefetchAppData();
  return (
    <AppInitGate placeholder={<HomeLoadingScreen />}>
      <Tabs />
    </AppInitGate>
  );
}
