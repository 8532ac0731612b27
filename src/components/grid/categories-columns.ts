import { WidgetPages, WidgetTypes, WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { useWidgets } from '@/state/app-init';

const STANDARD_COLUMNS = 3;

const getColumns = (widgets: WidgetConfigItem[], unit: string): number =>
  Number(widgets.find((widget) => widget.unit === unit && widget.type === WidgetTypes.GRID)?.col) || STANDARD_COLUMNS;

/** Returns the number of columns for category grids. The server configures it in the first grid widget with this `unit`. */
export function useCategoriesColumns({ unit }: { unit: string }): number {
  const home = useWidgets({ page: WidgetPages.HOME });
  const groceries = useWidgets({ page: WidgetPages.GROCERIES });
  if (unit === WidgetUnits.CATEGORY) return getColumns(home, unit);
  return unit === WidgetUnits.KLVD_CATEGORY ? getColumns(groceries, unit) : STANDARD_COLUMNS;
}
