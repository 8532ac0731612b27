import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { DashedLine } from '@/components/dashed-line';
import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { useTopInset } from '@/components/top-inset';
import { AppStrings } from '@/core/app-strings';
import type { ReferralConfig } from '@/core/records/app-init';
import { recordsOf } from '@/core/records/server-values';
import { Button, ButtonSize, ButtonTypes, CustomIconNames, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { getInvitationLink } from '@/features/account/referrals';
import { links } from '@/platform/links';
import { useReferralConfig } from '@/state/app-init';
import { useCustomerMobile, useIsLoggedIn } from '@/state/customer';

const BACK_BUTTON = 40;
const texts = AppStrings.Referral;

function InviteButton({ config }: { config: ReferralConfig }) {
  const navigation = useNavigation();
  const isLoggedIn = useIsLoggedIn();
  const mobile = useCustomerMobile();

  function invite(): void {
    if (isLoggedIn) void links.openOutside(getInvitationLink(config, mobile)).catch(() => undefined);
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
    <View style={styles.picture}>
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

const Step = ({ img, title, text }: NonNullable<ReferralConfig['actions']>[number]) => (
  <View style={styles.block}>
    {img ? <DynamicHeightImage source={{ uri: img }} /> : null}
    {title ? <Text style={styles.stepTitle}>{title}</Text> : null}
    {text ? <Text style={styles.text}>{text}</Text> : null}
  </View>
);

/** How customers win friends for the shop, and what both get for it. */
export function ReferralScreen() {
  const navigation = useNavigation();
  const top = useTopInset();
  const paddingBottom = useBottomInset();
  const config = useReferralConfig();
  if (!config) return null;
  const terms = Array.isArray(config.tnc) ? config.tnc : [];
  return (
    <View style={styles.page}>
      <ScrollView bounces={false} showsVerticalScrollIndicator={false} contentContainerStyle={[styles.content, { paddingTop: config.title_img ? 0 : top + BACK_BUTTON, paddingBottom }]}>
        <Title config={config} />
        <InviteButton config={config} />
        <DashedLine color={colors.gray.light} />
        <Text accessibilityRole="header" style={styles.heading}>
          {texts.HOW_IT_WORK}
        </Text>
        {recordsOf(config.actions).map((action, index) => (
          <Step key={index} {...action} />
        ))}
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
      <View style={[styles.back, { top }]}>
        <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { gap: ScreenSpacing.LARGE, paddingHorizontal: ScreenSpacing.DEFAULT },
  back: { position: 'absolute', left: 0 },
  picture: { marginHorizontal: -ScreenSpacing.DEFAULT },
  block: { alignItems: 'center', gap: ScreenSpacing.SMALL },
  title: { ...typography.heading.default, color: colors.extras.orvane, textAlign: 'center' },
  text: { ...typography.body.default, color: colors.gray.mediumDark, textAlign: 'center' },
  heading: { ...typography.title.bold },
  stepTitle: { ...typography.heading.default, fontSize: 20, lineHeight: 21.6, color: colors.extras.orvane, textAlign: 'center' },
  term: { ...typography.body.default, color: colors.gray.mediumDark },
  bold: { fontWeight: FontWeights.BOLD },
});
