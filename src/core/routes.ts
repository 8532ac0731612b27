import type { NavigatorScreenParams } from '@react-navigation/native';

import type { Id } from './records/server-values';

export type TabParams = {
  Home: undefined;
  Favorites: undefined;
  Categories: undefined;
  Cart: undefined;
  Account: undefined;
};

/** Every route that a screen may navigate to, with what it is given. */
export interface RouteParams {
  Landing: undefined;
  OnboardingChoice: { countryCode?: string } | undefined;
  CitySelection: { countryCode?: string } | undefined;
  LocalitySelection: Record<string, unknown> | undefined;
  SelectAddressScreen: Record<string, unknown> | undefined;
  DeliveryLocationMapScreen: Record<string, unknown> | undefined;
  HomeTab: NavigatorScreenParams<TabParams> | undefined;
  HomeCitySelection: Record<string, unknown> | undefined;
  HomeLocalitySelection: Record<string, unknown> | undefined;
  NonServiceableLocationScreen: undefined;
  Groceries: undefined;
  Gallery: undefined;

  Product: { urlKey?: string; hasUrlKey?: 0 | 1; productId?: Id; recipeId?: string } & Record<string, unknown>;
  Products: { categoryId: Id } & Record<string, unknown>;
  SpecialProducts: { key: string } & Record<string, unknown>;
  FeaturedProducts: Record<string, unknown>;
  Search: undefined;
  SearchOld: undefined;
  SignIn: undefined;
  Retry: { sid: string };
  Vip: undefined;
  WebViewScreen: Record<string, unknown>;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList extends RouteParams {}
  }
}
