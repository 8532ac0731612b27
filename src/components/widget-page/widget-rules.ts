import { GradientDirection } from '@/core/constants';
import type { GradientConfig, WidgetConfigItem } from '@/core/records/app-init';
import type { ProductModel } from '@/core/records/product';
import { isWithinRegionTime } from '@/core/time-format';
import { colors } from '@/design-system/tokens';

interface Point {
  x: number;
  y: number;
}
interface Line {
  start_coordinate: Point;
  end_coordinate: Point;
}

const line = (start: [number, number], end: [number, number]): Line => ({
  start_coordinate: { x: start[0], y: start[1] },
  end_coordinate: { x: end[0], y: end[1] },
});
const LINES: Record<string, Line> = {
  [GradientDirection.RIGHT]: line([0, 0], [1, 0]),
  [GradientDirection.LEFT]: line([1, 0], [0, 0]),
  [GradientDirection.TOP]: line([0, 1], [0, 0]),
  [GradientDirection.BOTTOM]: line([0, 0], [0, 1]),
};

export function mapDirectionToCoordinates(direction: string | undefined): Line {
  return (
    LINES[
      String(direction ?? '')
        .trim()
        .toLowerCase()
    ] ?? (LINES[GradientDirection.RIGHT] as Line)
  );
}

export const transformGradient = (gradient: GradientConfig) => ({
  ...gradient,
  ...mapDirectionToCoordinates(gradient.direction),
});

/** Returns whether a widget is visible at the current time in the country. Start and end are optional. Returns false without a country. */
export function canShowTimeOutView(window: { startTime?: string; endTime?: string; countryCode: string }): boolean {
  const { startTime: start, endTime: end, countryCode } = window;
  return Boolean(countryCode) && isWithinRegionTime({ start, end, countryCode });
}

export function getWidgetBackground(widget: WidgetConfigItem) {
  const { background_gradient: gradient } = widget;
  return {
    titleColor: widget.title_color?.trim() || colors.neutral.black,
    backgroundColor: widget.background_color?.trim() || colors.neutral.white,
    backgroundImage: widget.background_image?.trim() || undefined,
    backgroundGradient: gradient ? transformGradient(gradient) : undefined,
  };
}

const LIMIT_FOR_VIEW_ALL = 8;

/** Returns whether the widget has enough products for the "View All" link. */
export function canShowViewAll({ page, view_all_limit: limit }: WidgetConfigItem, visible: number): boolean {
  const hasEnoughProducts = page !== undefined && page !== null ? true : visible > LIMIT_FOR_VIEW_ALL;
  return hasEnoughProducts && (!limit || visible > Number(limit));
}

/** Limits the products of a slider. The server's `limit` is one less than the number of products to show. */
export function limitProducts({ type, limit }: WidgetConfigItem, products: ProductModel[]): ProductModel[] {
  return type === 'slider' && Number(limit) ? products.slice(0, Number(limit) + 1) : products;
}
