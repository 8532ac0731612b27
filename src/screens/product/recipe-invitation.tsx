import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ServerHTML } from '@/components/server-html';
import { AppStrings } from '@/core/app-strings';
import type { RecipeConfig } from '@/core/records/app-init';
import { to } from '@/core/result';
import { Button, ButtonSize, FontWeights, ScreenSpacing, Spinner, Text, colors, typography } from '@/design-system';
import { showErrorToast } from '@/design-system/toasts';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { recipeTerms } from '@/features/catalogue/recipes';
import { links } from '@/platform/links';
import { useMainStoreId } from '@/state/delivery-time';

import { RecipeTermsAndConditionPopup } from './recipe-terms-popup';

/** Opens the email app. Does nothing if the device has none. */
export async function mailRecipe(address: string | undefined): Promise<void> {
  if (address) await to(links.openExternally(`mailto:${address}`));
}

function Terms({ onClose }: { onClose: () => void }) {
  const { data: terms, isLoadingError } = useQuery(recipeTerms(useMainStoreId()));
  const close = useLatestCallback(onClose);
  useEffect(() => {
    if (!isLoadingError) return;
    showErrorToast({});
    close();
  }, [isLoadingError, close]);
  return terms === undefined ? <Spinner /> : <RecipeTermsAndConditionPopup terms={terms} onClose={onClose} />;
}

function TermsButton({ accentColor }: { accentColor: string }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Button
        size={ButtonSize.SMALL}
        type="outline"
        accentColor={accentColor}
        title={AppStrings.recipe.TERMS_AND_CONDITION}
        disableTextTransform
        onPress={() => setOpen(true)}
        testID="recipeTermsButton"
      />
      {isOpen && <Terms onClose={() => setOpen(false)} />}
    </>
  );
}

/** Invites customers to send in recipes for the product, with texts from the server. */
export function RecipeInvitation({ config }: { config: RecipeConfig }) {
  const { recipe_info_template: template, form_mail: address = '', mail_text: mailText, offer_text: offer, terms_text: terms } = config;
  const accentColor = config.accent_color || colors.gray.extraDark;
  const link = { fontWeight: FontWeights.BOLD, textDecorationLine: 'underline', color: accentColor } as const;
  const mail = () => void mailRecipe(address);
  return (
    <View style={styles.box}>
      {template ? (
        <ServerHTML
          body={`<div>${template.replaceAll('<mail>', () => (address ? `<a href="mailto:${address}">${address}</a>` : ''))}</div>`}
          tagsStyles={{ div: centred, a: link }}
          renderersProps={{ a: { onPress: (_event, link) => void to(links.openExternally(link)) } }}
        />
      ) : (
        <>
          <Text style={styles.text}>
            {mailText ? `${mailText} ` : ''}
            {address ? (
              <Text accessibilityRole="link" onPress={mail} style={link}>
                {address}
              </Text>
            ) : null}
          </Text>
          {offer ? <Text style={styles.text}>{offer}</Text> : null}
          {terms ? <ServerHTML body={`<div>${terms}</div>`} tagsStyles={{ div: { ...centred, fontSize: 12 } }} /> : null}
        </>
      )}
      <TermsButton accentColor={accentColor} />
    </View>
  );
}

const centred = { textAlign: 'center' } as const;
const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: ScreenSpacing.SMALL },
  text: { ...typography.body.default, textAlign: 'center' },
});
