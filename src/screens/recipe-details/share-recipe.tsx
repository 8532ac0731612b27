import { Pressable, StyleSheet, View } from 'react-native';

import { openExternalLink } from '@/components/open-external-link';
import { AppStrings } from '@/core/app-strings';
import { EnvConfig } from '@/core/env-config';
import type { Id } from '@/core/records/server-values';
import { encodeText, getWhatsAppLink } from '@/core/texts';
import { BorderRadius, FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { generateRecipeProductShareUrl } from '@/features/catalogue/recipes';
import { useCity, useRecipeConfig } from '@/state/app-init';

const ShareButton = ({ icon, name, onPress }: { icon: string; name: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" accessibilityLabel={name} onPress={onPress} style={styles.button} testID={`share${name}`}>
    <Icon name={icon} size={24} color={colors.neutral.black} />
  </Pressable>
);

/** Buttons to share the recipe on WhatsApp and Facebook. */
export function ShareRecipe(recipe: { recipeId: Id; urlKey?: string; blogURL?: string }) {
  const city = useCity();
  const message = useRecipeConfig()?.share_template ?? '';
  const link = generateRecipeProductShareUrl({ ...recipe, city });
  const shareToWhatsApp = () => void openExternalLink(getWhatsAppLink(`${message} ${link}`), AppStrings.product.UNABLE_TO_OPEN_WHATSAPP);
  const shareToFacebook = () =>
    void openExternalLink(
      `${EnvConfig.FACEBOOK_URL}sharer/sharer.php?u=${encodeText(link)}&quote=${encodeText(message)}`,
      AppStrings.recipe.UNABLE_TO_OPEN_FACEBOOK,
    );
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{AppStrings.recipe.SHARE_RECIPE}</Text>
      <ShareButton icon="logo-whatsapp" name="WhatsApp" onPress={shareToWhatsApp} />
      <ShareButton icon="logo-facebook" name="Facebook" onPress={shareToFacebook} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', paddingRight: ScreenSpacing.SMALL },
  label: {
    ...typography.body.small,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: BorderRadius.LARGE,
    overflow: 'hidden',
    fontWeight: FontWeights.BOLD,
    color: colors.neutral.white,
    backgroundColor: colors.neutral.black,
  },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
