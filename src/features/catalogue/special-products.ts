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

/** Returns the products of the product widget with this key, or those in `own` if there is no such widget or it has no list. */
export function findSpecialList(key: string, widgets: Record<string, WidgetConfigItem[]> | null, own: unknown): SpecialList {
  const widget = Object.values(widgets ?? {})
    .flat()
    .find((each) => each.unit === WidgetUnits.PRODUCT && each.key === key);
  const title = widget?.title ?? '';
  if (widget?.list) return { productIds: asIds(widget.list) ?? [], title };
  if (!isRecord(own)) return { productIds: asIds(own) ?? [], title };
  return { productIds: asIds(own.products) ?? [], title: asText(own.title) || title };
}

export function useSpecialList(key: string): SpecialList {
  const widgets = useAppData('widget_config') ?? null;
  const own = useAppData(key as string | undefined);
  return useMemo(() => findSpecialList(key, widgets, own), [key, widgets, own]);
}
