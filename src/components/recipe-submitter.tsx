import { AppStrings } from '@/core/app-strings';
import { Text, colors, typography } from '@/design-system';
import type { RecipeHeading } from '@/features/catalogue/recipes';

const { SUBMITTED_BY, CUSTOMER_SINCE } = AppStrings.recipe;
const style = { ...typography.body.small, color: colors.gray.dark };

/** The customer who has submitted a recipe. */
export const RecipeSubmitter = ({ recipe: { customer_name: name, customer_created_at: since } }: { recipe: RecipeHeading }) => (
  <>
    {name ? <Text style={style}>{SUBMITTED_BY + name}</Text> : null}
    {since ? <Text style={style}>{CUSTOMER_SINCE + since}</Text> : null}
  </>
);
