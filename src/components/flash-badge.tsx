import { staticFile } from '@/core/static-files';
import { Image } from '@/design-system/image';

const STILL = staticFile('images/mobile/icons/flash-delivery.png');
const MOVING = staticFile('images/mobile/icons/flash-delivery.gif');

interface FlashBadgeProps {
  size: number;
  isMoving?: boolean;
  /** URL of an image that replaces the standard one. */
  uri?: string;
}

/** Badge for fast deliveries, for example in 30 minutes. */
export const FlashBadge = ({ size, isMoving = false, uri }: FlashBadgeProps) => (
  <Image source={{ uri: uri || (isMoving ? MOVING : STILL) }} contentFit="contain" style={{ width: size, height: size }} />
);
