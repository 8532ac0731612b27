import { WidgetPages, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';

import { useOfferedWidgets } from './use-offered-widgets';
import { usePrefetchWidgetProducts } from './use-widget-products';

const PREFETCHED_WIDGETS = 2;

function PrefetchedProducts({ widget }: { widget: WidgetConfigItem }) {
  usePrefetchWidgetProducts(widget);
  return null;
}

/** Prefetches the first products of the home screen. Rendered while the home screen can't render yet. */
export function FirstProducts() {
  const widgets = useOfferedWidgets(WidgetPages.HOME).filter(({ unit }) => unit === WidgetUnits.PRODUCT);
  return widgets.slice(0, PREFETCHED_WIDGETS).map((widget) => <PrefetchedProducts key={widget.id} widget={widget} />);
}
