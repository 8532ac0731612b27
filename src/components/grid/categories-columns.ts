import { WidgetPages, WidgetTypes, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { useWidgets } from '@/state/app-init';

const STANDARD_COLUMNS = 3;

const getColumns = (widgets: WidgetConfigItem[], unit: string): number =>
  Number(widgets.find((widget) => widget.unit === unit && widget.type === WidgetTypes.GRID)?.col) || STANDARD_COLUMNS;

/**
 * Returns the number of columns of a category grid. The server configures it on the home screen for the main categories, and on the
 * groceries screen for KLV Daily.
 */
export function useCategoriesColumns({ unit }: { unit: string }): number {
  const home = useWidgets({ page: WidgetPages.HOME });
  const groceries = useWidgets({ page: WidgetPages.GROCERIES });
  if (unit === WidgetUnits.CATEGORY) return getColumns(home, unit);
  return unit === WidgetUnits.KLVD_CATEGORY ? getColumns(groceries, unit) : STANDARD_COLUMNS;
}
