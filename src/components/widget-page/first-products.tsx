import { WidgetPages, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';

import { useOfferedWidgets } from './use-offered-widgets';
import { useWidgetProductsAhead } from './use-widget-products';

const ASKED_AHEAD = 2;

function ProductsOf({ widget }: { widget: WidgetConfigItem }) {
  useWidgetProductsAhead(widget);
  return null;
}

/** Stands where the home page will be: asks for its first products before anything of it is drawn. */
export function FirstProducts() {
  const widgets = useOfferedWidgets(WidgetPages.HOME).filter(({ unit }) => unit === WidgetUnits.PRODUCT);
  return widgets.slice(0, ASKED_AHEAD).map((widget) => <ProductsOf key={widget.id} widget={widget} />);
}
