import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { DashedLine } from '@/components/dashed-line';
import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { useImageInset } from '@/components/top-inset';
import { AppStrings } from '@/core/app-strings';
import type { ReferralConfig } from '@/core/records/app-init';
import { recordsOf } from '@/core/records/server-values';
import { to, withTimeout } from '@/core/result';
import { Button, ButtonSize, ButtonTypes, CustomIconNames, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { Image } from '@/design-system/image';
import { getInvitationLink } from '@/features/account/referrals';
import { links } from '@/platform/links';
import { useReferralConfig } from '@/state/app-init';
import { useCustomerMobile, useIsLoggedIn } from '@/state/customer';

/** Top margin and height of the back button. */
const BACK_BUTTON = 16 + 35;
const IMAGE_TIMEOUT_MS = 10_000;
const texts = AppStrings.Referral;

function InviteButton({ config }: { config: ReferralConfig }) {
  const navigation = useNavigation();
  const isLoggedIn = useIsLoggedIn();
  const mobile = useCustomerMobile();

  function invite(): void {
    if (isLoggedIn) void links.openExternally(getInvitationLink(config, mobile)).catch(() => undefined);
    else navigation.navigate('SignIn', { from: 'Referral' });
  }

  return (
    <Button
      size={ButtonSize.LARGE}
      type={ButtonTypes.OUTLINE}
      accentColor={colors.extras.orvane}
      title={texts.START_REFERRING}
      titleStyle={styles.bold}
      disableTextTransform
      onPress={invite}
      testID="referralButton"
    />
  );
}

const Title = ({ config }: { config: ReferralConfig }) =>
  config.title_img ? (
    <View style={styles.wide}>
      <DynamicHeightImage source={{ uri: config.title_img }} />
    </View>
  ) : (
    <View style={styles.block}>
      <Text accessibilityRole="header" style={styles.title}>
        {config.title?.toUpperCase()}
      </Text>
      <Text style={styles.text}>{config.text}</Text>
    </View>
  );

type Action = NonNullable<ReferralConfig['actions']>[number];

const measure = ({ img }: Action): Promise<number | undefined> =>
  new Promise((resolve, reject) => {
    if (img) Image.getSize(img, (width, height) => resolve(width / height), reject);
    else resolve(undefined);
  });

/** Returns the step with the aspect ratio of its image. If the image can't be loaded in time, the step is shown without the image. */
async function withAspectRatio(action: Action) {
  const [, aspectRatio] = await to(withTimeout(IMAGE_TIMEOUT_MS, measure(action)));
  return { ...action, aspectRatio };
}

/** Renders all steps at once, when the sizes of their images are known, so that no step moves while the customer reads it. */
function Steps({ actions }: { actions: ReferralConfig['actions'] }) {
  const [steps, setSteps] = useState<(Action & { aspectRatio?: number })[]>([]);
  useEffect(() => {
    let isCurrent = true;
    void Promise.all(recordsOf(actions).map(withAspectRatio)).then((ready) => isCurrent && setSteps(ready));
    return () => {
      isCurrent = false;
    };
  }, [actions]);
  return steps.map(({ img, title, text, aspectRatio }, index) => (
    <View key={index} style={styles.block}>
      {aspectRatio ? <Image source={{ uri: img }} contentFit="contain" style={[styles.stepImage, { aspectRatio }]} /> : null}
      {title ? <Text style={styles.stepTitle}>{title}</Text> : null}
      {text ? <Text style={styles.text}>{text}</Text> : null}
    </View>
  ));
}

/** Explains how customers refer friends, and what the customer and the friend get for it. */
export function ReferralScreen() {
  const navigation = useNavigation();
  const { marginTop, top } = useImageInset();
  const paddingBottom = useBottomInset();
  const config = useReferralConfig();
  if (!config) return null;
  const terms = Array.isArray(config.tnc) ? config.tnc : [];
  return (
    <View style={[styles.page, { marginTop }]}>
      <ScrollView
        bounces={false}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingTop: config.title_img ? 0 : top + BACK_BUTTON, paddingBottom }]}
      >
        <Title config={config} />
        <InviteButton config={config} />
        <DashedLine color={colors.gray.light} style={styles.wide} />
        <Text accessibilityRole="header" style={styles.heading}>
          {texts.HOW_IT_WORK}
        </Text>
        <Steps actions={config.actions} />
        <InviteButton config={config} />
        {terms.length > 0 && (
          <View>
            <Text accessibilityRole="header" style={styles.heading}>
              {texts.TERMS}
            </Text>
            {terms.map((term, index) => (
              <Text key={index} style={styles.term}>{`${index + 1}. ${term}`}</Text>
            ))}
          </View>
        )}
      </ScrollView>
      <View style={[styles.back, { top: top + 8 }]}>
        <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { gap: ScreenSpacing.LARGE, paddingHorizontal: ScreenSpacing.DEFAULT },
  back: { position: 'absolute', left: 8 },
  wide: { marginHorizontal: -ScreenSpacing.DEFAULT },
  block: { alignItems: 'center', gap: ScreenSpacing.SMALL },
  title: { ...typography.heading.default, color: colors.extras.orvane, textAlign: 'center' },
  text: { ...typography.body.default, color: colors.gray.mediumDark, textAlign: 'center' },
  heading: { ...typography.title.bold },
  stepImage: { width: '100%' },
  stepTitle: { ...typography.heading.default, fontSize: 20, lineHeight: 21.6, color: colors.extras.orvane, textAlign: 'center' },
  term: { ...typography.body.default, color: colors.gray.mediumDark },
  bold: { fontWeight: FontWeights.BOLD },
});
