import { useNavigation } from '@react-navigation/native';

import { useIsRouteRegistered } from '@/components/use-is-route-registered';
import type { RouteParams } from '@/core/routes';

import { MenuItem, type MenuItemProps } from './menu-item';

interface RouteItemProps<Name extends keyof RouteParams> extends MenuItemProps {
  route: Name;
  params?: RouteParams[Name];
}

/** Menu row that opens a screen. Renders nothing while the navigator doesn't have that screen. */
export function RouteItem<Name extends keyof RouteParams>({ route, params, ...item }: RouteItemProps<Name>) {
  const navigation = useNavigation();
  const isRegistered = useIsRouteRegistered(route);
  return isRegistered ? <MenuItem {...item} onPress={() => navigation.navigate(...([route, params] as never))} /> : null;
}
