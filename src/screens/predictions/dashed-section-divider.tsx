import { DashedLine } from '@/components/dashed-line';
import { ScreenSpacing } from '@/design-system';

export const DashedSectionDivider = ({ gutter }: { gutter?: number }) => (
  <DashedLine style={{ marginVertical: gutter || ScreenSpacing.LARGE }} />
);
