import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { ViewCartButton } from '@/components/app-footer/checkout-buttons';
import { PAGE_WIDTH } from '@/components/carousel/carousel-constants';
import { FullHeightCarousel } from '@/components/carousel/full-height-carousel';
import { ProductSlider } from '@/components/product-slider/product-slider';
import { RecipeSubmitter } from '@/components/recipe-submitter';
import { ServerHTML } from '@/components/server-html';
import { useLeaveIf } from '@/components/use-leave-if';
import { useLeaveOnFailure } from '@/components/use-leave-on-failure';
import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, ScreenSpacing, Text, typography } from '@/design-system';
import { useCatalogQuery } from '@/features/catalogue/catalogue-query';
import { getRecipeImages, useRecipeDetailsQuery, type Recipe } from '@/features/catalogue/recipes';

import { RecipeDetailsSkeletonLoader } from './recipe-details-skeleton-loader';
import { ShareRecipe } from './share-recipe';

const { INGREDIENTS, METHOD, BUY_INGREDIENTS } = AppStrings.recipe;
const INGREDIENT_CARD_WIDTH = PAGE_WIDTH * 0.9 * 0.4;
/**
 * How much narrower the image is than the screen, in points. On a screen of 390 points, these are 39 beside the card, which takes
 * 90% of the width, and 32 for the padding of the card.
 */
const SPACE_BESIDE_IMAGE = 71;

function Section({ title, html }: { title?: string; html?: string }) {
  if (!html) return null;
  return (
    <View>
      {title && (
        <Text accessibilityRole="header" style={styles.sectionTitle}>
          {title}
        </Text>
      )}
      <ServerHTML body={`<div>${html}</div>`} />
    </View>
  );
}

function BuyIngredients({ ids }: { ids: Id[] | undefined }) {
  const { data: products } = useCatalogQuery({ productIds: ids }, { isQueryEnabled: Boolean(ids?.length) });
  if (!products?.length) return null;
  return (
    <View style={styles.wide}>
      <ProductSlider
        title={BUY_INGREDIENTS}
        productsData={products}
        source="RecipeProducts"
        analyticsOrigin="recipe_Ingredients"
        cardWidth={INGREDIENT_CARD_WIDTH}
        showSliderHeader
      />
    </View>
  );
}

interface RecipeDetailsProps {
  recipeId: Id;
  urlKey?: string;
  onClose: () => void;
}

function RecipeContent({ recipe, recipeId, urlKey }: Omit<RecipeDetailsProps, 'onClose'> & { recipe: Recipe }) {
  const { width } = useWindowDimensions();
  return (
    <>
      <ScrollView bounces={false} overScrollMode="never" showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <View style={styles.images}>
          <FullHeightCarousel data={getRecipeImages(recipe)} autoScroll={false} slideWidth={width - SPACE_BESIDE_IMAGE} />
        </View>
        <View>
          <RecipeSubmitter recipe={recipe} />
        </View>
        {recipe.title ? (
          <Text accessibilityRole="header" style={styles.title}>
            {recipe.title}
          </Text>
        ) : null}
        <Section html={recipe.description} />
        <Section title={INGREDIENTS} html={recipe.ingredients} />
        <Section title={METHOD} html={recipe.cooking_instructions} />
        <BuyIngredients ids={recipe.ingredient_ids} />
      </ScrollView>
      <View pointerEvents="box-none" style={styles.cart}>
        <ViewCartButton />
      </View>
      <ShareRecipe recipeId={recipeId} urlKey={urlKey} blogURL={recipe.blog_url} />
    </>
  );
}

export function RecipeDetails({ recipeId, urlKey, onClose }: RecipeDetailsProps) {
  const { data: recipe, isLoading, isLoadingError } = useRecipeDetailsQuery(recipeId);
  useLeaveOnFailure(isLoadingError);
  useLeaveIf(recipe === null, onClose);
  if (isLoading) return <RecipeDetailsSkeletonLoader />;
  return recipe ? <RecipeContent recipe={recipe} recipeId={recipeId} urlKey={urlKey} /> : null;
}

const styles = StyleSheet.create({
  content: { gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, paddingBottom: 72 },
  images: { width: '100%', aspectRatio: 1.5, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  title: { ...typography.title.bold },
  sectionTitle: { ...typography.subtitle.default, fontWeight: '700', marginBottom: 4 },
  // Cancels the padding of the recipe, because the slider has its own.
  wide: { marginHorizontal: -ScreenSpacing.DEFAULT },
  cart: { position: 'absolute', bottom: 48, left: 0, right: 0, paddingHorizontal: ScreenSpacing.DEFAULT },
});
