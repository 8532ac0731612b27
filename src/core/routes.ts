import type { NavigatorScreenParams } from '@react-navigation/native';

import type { NonServiceableLocation } from './records/place';
import type { Amount, Id } from './records/server-values';

export type TabParams = {
  Home: undefined;
  Favorites: undefined;
  Categories: undefined;
  Cart: undefined;
  Account: undefined;
};

/** Every route that a screen may navigate to, with what it is given. */
export type RouteParams = {
  Landing: { country?: string } | undefined;
  OnboardingChoice: { country: string };
  CitySelection: { country?: string; hasGeoLocationError?: boolean; isLocationPermissionDenied?: boolean } | undefined;
  LocalitySelection: { country: string; city?: string; pincode?: string; hasGeoLocationError?: boolean };
  SelectAddressScreen: { focusSearchInput?: boolean; skipLocationAutoSelect?: boolean } | undefined;
  DeliveryLocationMapScreen:
    | {
        lat?: Amount;
        lng?: Amount;
        /** The saved address whose pin is set anew. */
        existingAddressId?: string;
        /** The id that a new place takes. */
        unsyncedAddressId?: string;
        cameFromModal?: boolean;
      }
    | undefined;
  HomeTab: NavigatorScreenParams<TabParams> | undefined;
  HomeCitySelection: { hasGeoLocationError?: boolean } | undefined;
  HomeLocalitySelection: { city?: string; pincode?: string; hasGeoLocationError?: boolean } | undefined;
  NonServiceableLocationScreen: { address?: NonServiceableLocation } | undefined;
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
};

declare global {
  namespace ReactNavigation {
    interface RootParamList extends RouteParams {}
  }
}
