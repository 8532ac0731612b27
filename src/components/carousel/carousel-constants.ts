import { colors } from '@/design-system';
import { windowSize } from '@/design-system/window-size';

export const PAGE_WIDTH = windowSize.width;
/** Default width of a banner. It is narrower than the screen, so that the edge of the next banner is visible. */
export const CAROUSEL_WIDTH = PAGE_WIDTH * 0.87;
export const GAP_BETWEEN_SLIDES = 12;
export const DEFAULT_AUTO_INTERVAL_TIME = 3000;

export const CAROUSEL_DOTS_WIDTH = 10;
export const CAROUSEL_DOTS_HEIGHT = 5;
export const CAROUSEL_DOTS_BORDER_RADIUS = 20;
export const SPACE_BETWEEN_DOTS = 5;
export const CAROUSEL_DOTS_BG_COLOR = colors.overlay.dot;
export const CAROUSEL_DOTS_ACTIVE_BG_COLOR = colors.accent.primary;
