import { useMemo } from 'react';

import { WidgetUnits } from '@/core/constants';
import type { WidgetConfigItem } from '@/core/records/app-init';
import { asId, asListOf, asText } from '@/core/records/readers';
import { isRecord, type Id } from '@/core/records/server-values';
import { useAppData } from '@/state/app-init';

interface SpecialList {
  productIds: Id[];
  title: string;
}

const asIds = asListOf(asId);

/** Returns the products of the widget with this key. If there is no such widget, or it has no list, returns those of `separateList`. */
export function findSpecialList(key: string, widgets: Record<string, WidgetConfigItem[]> | null, separateList: unknown): SpecialList {
  const widget = Object.values(widgets ?? {})
    .flat()
    .find((each) => each.unit === WidgetUnits.PRODUCT && each.key === key);
  const title = widget?.title ?? '';
  if (widget?.list) return { productIds: asIds(widget.list) ?? [], title };
  if (!isRecord(separateList)) return { productIds: asIds(separateList) ?? [], title };
  return { productIds: asIds(separateList.products) ?? [], title: asText(separateList.title) || title };
}

export function useSpecialList(key: string): SpecialList {
  const widgets = useAppData('widget_config') ?? null;
  // A list without a widget is a separate field of the app-init response.
  const separateList = useAppData(key as string | undefined);
  return useMemo(() => findSpecialList(key, widgets, separateList), [key, widgets, separateList]);
}
