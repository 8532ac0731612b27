import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LoadingFailed } from '@/components/loading-failed';
import { RecipeSubmitter } from '@/components/recipe-submitter';
import { ServerHTML } from '@/components/server-html';
import { AppStrings } from '@/core/app-strings';
import type { RecipeConfig } from '@/core/records/app-init';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, Button, ButtonSize, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { useRecipeListQuery, type RecipeEntry } from '@/features/catalogue/recipes';
import { useRecipeConfig } from '@/state/app-init';

import { RecipeInvitation, mailRecipe } from './recipe-invitation';

function RecipeCard({ recipe, onPress }: { recipe: RecipeEntry; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={recipe.title}
      onPress={onPress}
      style={styles.card}
      testID={`recipe-${recipe.id}`}
    >
      <Image source={{ uri: recipe.title_image }} contentFit="contain" style={styles.image} />
      <View style={styles.texts}>
        {recipe.title ? <Text style={styles.title}>{recipe.title}</Text> : null}
        <RecipeSubmitter recipe={recipe} />
      </View>
      <View style={styles.expand}>
        <Icon name="resize-sharp" size={24} color={colors.gray.dark} />
      </View>
    </Pressable>
  );
}

function NoRecipes({ config }: { config: RecipeConfig }) {
  return (
    <View style={styles.empty}>
      {config.empty_recipe_text ? <ServerHTML body={`<div>${config.empty_recipe_text}</div>`} tagsStyles={headingTags} /> : null}
      {config.empty_recipe_image ? (
        <Image source={{ uri: config.empty_recipe_image }} contentFit="contain" style={styles.emptyImage} />
      ) : null}
      {config.empty_offer_text ? <ServerHTML body={`<div>${config.empty_offer_text}</div>`} tagsStyles={boldTags} /> : null}
      <Button
        size={ButtonSize.SMALL}
        title={AppStrings.recipe.SUBMIT_NOW}
        disableTextTransform
        onPress={() => void mailRecipe(config.form_mail)}
        testID="recipeSubmitNowButton"
      />
    </View>
  );
}

interface RecipeTabProps {
  productId: Id;
  urlKey: string;
  /** The recipe to open immediately. */
  paramsRecipeId?: Id;
}

/** Lists the recipes that customers have sent in for the product, and explains how to send in another one. */
export function RecipeTab({ productId, urlKey, paramsRecipeId }: RecipeTabProps) {
  const navigation = useNavigation();
  const config = useRecipeConfig();
  const { data: recipes, isLoadingError, refetch } = useRecipeListQuery(productId);
  useEffect(() => {
    if (paramsRecipeId) navigation.navigate('RecipeDetails', { recipeId: paramsRecipeId, urlKey });
  }, [navigation, paramsRecipeId, urlKey]);
  if (!config) return null;
  return (
    <View style={styles.tab}>
      <RecipeInvitation config={config} />
      {recipes?.map((recipe) => (
        <RecipeCard key={recipe.id} recipe={recipe} onPress={() => navigation.navigate('RecipeDetails', { recipeId: recipe.id, urlKey })} />
      ))}
      {isLoadingError && <LoadingFailed retry={refetch} />}
      {recipes?.length === 0 && <NoRecipes config={config} />}
    </View>
  );
}

const headingTags = { div: { ...typography.title.bold, color: colors.accent.primary, textAlign: 'center' } } as const;
const boldTags = { div: { fontWeight: FontWeights.BOLD, textAlign: 'center' } } as const;

const styles = StyleSheet.create({
  tab: { gap: ScreenSpacing.DEFAULT },
  card: { borderWidth: 1, borderColor: colors.gray.extraLight, borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  image: { width: '100%', aspectRatio: 1.5, borderRadius: BorderRadius.LARGE },
  texts: { padding: 12, paddingRight: 44, gap: 4 },
  title: { ...typography.subtitle.default, fontWeight: FontWeights.BOLD },
  expand: { position: 'absolute', right: 12, bottom: 12 },
  empty: { alignItems: 'center', gap: ScreenSpacing.DEFAULT },
  emptyImage: { width: '70%', aspectRatio: 1 },
});
