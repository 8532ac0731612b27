import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { FontWeights, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import { TurningIcon } from '@/design-system/turning-icon';
import { useSubscriptionFaq } from '@/state/vip-config';

import { LightHtml } from './light-html';

function VipFaq({ title = '', body = '' }: { title?: string; body?: string }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <View style={styles.question}>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={styles.row}
        testID="vip-faq-toggle"
      >
        <Text style={styles.title}>{title}</Text>
        <TurningIcon
          isTurned={isOpen}
          degrees={180}
          name="chevron-down-outline"
          size={IconSizes.MEDIUM}
          color={colors.neutral.white}
          showIconFromIonic
        />
      </Pressable>
      <FadeIn isShown={isOpen} duration={300} style={styles.answer}>
        <LightHtml text={body} />
      </FadeIn>
    </View>
  );
}

/** FAQ about the membership. */
export function VipFaqList() {
  const faq = useSubscriptionFaq();
  if (!faq) return null;
  return (
    <View style={styles.list}>
      <Text accessibilityRole="header" style={styles.heading}>
        {faq.title}
      </Text>
      {faq.list?.map(({ title, body }) => (
        <VipFaq key={title} title={title} body={body} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 16, marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: 36 },
  heading: { ...typography.title.bold, fontSize: 20, lineHeight: 26, marginTop: 16, color: colors.neutral.white },
  question: { borderRadius: 8, overflow: 'hidden', backgroundColor: colors.subscription.veil },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  title: { ...typography.body.default, flex: 1, fontWeight: FontWeights.BOLD, color: colors.neutral.white },
  answer: { paddingHorizontal: 16, paddingBottom: 16 },
});
