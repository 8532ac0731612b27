import { WidgetPages, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';

import { useOfferedWidgets } from './use-offered-widgets';
import { usePrefetchWidgetProducts } from './use-widget-products';

const PREFETCHED_WIDGETS = 2;

function ProductsOf({ widget }: { widget: WidgetConfigItem }) {
  usePrefetchWidgetProducts(widget);
  return null;
}

/** Stands where the home page will be: fetches its first products before anything of it is drawn. */
export function FirstProducts() {
  const widgets = useOfferedWidgets(WidgetPages.HOME).filter(({ unit }) => unit === WidgetUnits.PRODUCT);
  return widgets.slice(0, PREFETCHED_WIDGETS).map((widget) => <ProductsOf key={widget.id} widget={widget} />);
}
