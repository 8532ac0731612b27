import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { BorderRadius, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FadeIn } from '@/design-system/fade-in';
import { TurningIcon } from '@/design-system/turning-icon';
import type { Question } from '@/features/account/information-pages';

/** A question that expands to show its answer. */
export function AccordionItem({ title, body }: Question) {
  const route = useRoute();
  const [isOpen, setOpen] = useState(false);
  function toggle(): void {
    setOpen(!isOpen);
    AdjustAnalytics.trackFAQPageItemClick({ faqTopic: title, route: route.name });
  }

  return (
    <View style={styles.item}>
      <Pressable accessibilityRole="button" aria-expanded={isOpen} onPress={toggle} style={styles.heading} testID="toggleListItem">
        <Text style={styles.title}>{title}</Text>
        <TurningIcon isTurned={isOpen} degrees={180} name="chevron-up-outline" size={IconSizes.MEDIUM} />
      </Pressable>
      <FadeIn isShown={isOpen} duration={300}>
        <Text style={styles.body}>{body}</Text>
      </FadeIn>
    </View>
  );
}

const styles = StyleSheet.create({
  item: { marginBottom: ScreenSpacing.SMALL },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    padding: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.light,
  },
  title: { ...typography.subtitle.default, maxWidth: '80%' },
  body: { ...typography.body.default, padding: ScreenSpacing.DEFAULT, color: colors.gray.medium, textAlign: 'justify' },
});
