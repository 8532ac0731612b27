import { useState } from 'react';
import { Animated, Platform, Pressable, StyleSheet, View } from 'react-native';

import { FontWeights, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useSubscriptionFaq } from '@/state/vip-config';

import { LightHtml } from './light-html';

const useNativeDriver = Platform.OS !== 'web';

function VipFaq({ title = '', body = '' }: { title?: string; body?: string }) {
  const [isOpen, setOpen] = useState(false);
  const [turn] = useState(() => new Animated.Value(0));
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });
  function toggle(): void {
    Animated.spring(turn, { toValue: isOpen ? 0 : 1, useNativeDriver }).start();
    setOpen(!isOpen);
  }
  return (
    <View style={styles.question}>
      <Pressable accessibilityRole="button" aria-expanded={isOpen} onPress={toggle} style={styles.row} testID="vip-faq-toggle">
        <Text style={styles.title}>{title}</Text>
        <Animated.View style={{ transform: [{ rotate }] }}>
          <Icon name="chevron-down-outline" size={IconSizes.MEDIUM} color={colors.neutral.white} showIconFromIonic />
        </Animated.View>
      </Pressable>
      {isOpen && (
        <View style={styles.answer}>
          <LightHtml text={body} />
        </View>
      )}
    </View>
  );
}

/** What people ask before they become members. */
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
  list: { gap: 16, marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: 20 },
  heading: { ...typography.title.bold, fontSize: 20, lineHeight: 26, marginTop: 16, color: colors.neutral.white },
  question: { borderRadius: 8, overflow: 'hidden', backgroundColor: colors.subscription.veil },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  title: { ...typography.body.default, flex: 1, fontWeight: FontWeights.BOLD, color: colors.neutral.white },
  answer: { paddingHorizontal: 16, paddingBottom: 16 },
});
