import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { Animated, Platform, Pressable, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { BorderRadius, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import type { Question } from '@/features/account/information-pages';

const useNativeDriver = Platform.OS !== 'web';

/** A question; a press shows its answer. */
export function AccordionItem({ title, body }: Question) {
  const route = useRoute();
  const [isOpen, setOpen] = useState(false);
  const [turn] = useState(() => new Animated.Value(0));
  const [presence] = useState(() => new Animated.Value(0));
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] });

  function toggle(): void {
    Animated.spring(turn, { toValue: isOpen ? 0 : 1, useNativeDriver }).start();
    presence.setValue(0);
    Animated.timing(presence, { toValue: 1, duration: 300, useNativeDriver }).start();
    setOpen(!isOpen);
    AdjustAnalytics.trackFAQPageItemClick({ faqTopic: title, route: route.name });
  }

  return (
    <View style={styles.item}>
      <Pressable accessibilityRole="button" aria-expanded={isOpen} onPress={toggle} style={styles.heading} testID="toggleListItem">
        <Text style={styles.title}>{title}</Text>
        <Animated.View style={{ transform: [{ rotate }] }}>
          <Icon name="chevron-up-outline" size={IconSizes.MEDIUM} />
        </Animated.View>
      </Pressable>
      {isOpen && (
        <Animated.View style={{ opacity: presence }}>
          <Text style={styles.body}>{body}</Text>
        </Animated.View>
      )}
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
