import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { Animated, Platform, Pressable, StyleSheet } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { usePopularSearchPlaceHolder } from '@/features/catalogue/popular-search';

const { TYPE_PRODUCT_NAME_TO_SEARCH, SEARCH_FOR } = AppStrings.home;
const ROTATION_MS = 5000;
const SLIDE_MS = 200;
const TRANSLATE_VALUE = 12;
const useNativeDriver = Platform.OS !== 'web';

/** Returns one popular search term at a time, and its animated position. */
function usePopularTerm() {
  const terms = usePopularSearchPlaceHolder();
  const [index, setIndex] = useState(0);
  // Position of the animated term: it rests at 0, leaves towards 1, and the next term comes from -1.
  const [position] = useState(() => new Animated.Value(0));
  const resetPosition = useCallback(() => {
    position.stopAnimation();
    position.setValue(0);
  }, [position]);

  // Pause while another screen covers the home screen, to save battery.
  useFocusEffect(
    useCallback(() => {
      if (!terms.length) return undefined;
      const slideTo = (toValue: number) => Animated.timing(position, { toValue, duration: SLIDE_MS, useNativeDriver });
      const animateText = () =>
        slideTo(1).start(({ finished }) => {
          if (!finished) return;
          setIndex((shown) => (shown + 1) % terms.length);
          position.setValue(-1);
          slideTo(0).start();
        });
      const timer = setInterval(animateText, ROTATION_MS);
      return () => {
        clearInterval(timer);
        resetPosition();
      };
    }, [terms, position, resetPosition]),
  );

  return { hasTerms: terms.length > 0, term: terms[index], position, resetPosition };
}

/**
 * Looks like a search field and opens the search screen. Native apps open that screen as soon as the touch starts. A browser
 * can't: when the touch ends, it would click on whatever the new screen has at that position.
 */
export function AnimatedSearchInput({ onPress }: { onPress: () => void }) {
  const { hasTerms, term, position, resetPosition } = usePopularTerm();
  const opacity = position.interpolate({ inputRange: [-1, 0, 1], outputRange: [0, 1, 0] });
  const translateY = position.interpolate({ inputRange: [-1, 1], outputRange: [-TRANSLATE_VALUE, TRANSLATE_VALUE] });
  const open = () => {
    resetPosition();
    onPress();
  };
  return (
    <Pressable
      accessibilityRole="search"
      accessibilityLabel={TYPE_PRODUCT_NAME_TO_SEARCH}
      onPressIn={Platform.OS === 'web' ? undefined : open}
      onPress={open}
      style={styles.box}
      testID="searchBox"
    >
      <Icon name="search" size={18} color={colors.gray.medium} />
      <Text style={styles.text}>{hasTerms ? SEARCH_FOR.trim() : TYPE_PRODUCT_NAME_TO_SEARCH}</Text>
      {hasTerms && (
        <Animated.Text allowFontScaling={false} numberOfLines={1} style={[styles.term, { opacity, transform: [{ translateY }] }]}>
          {term}
        </Animated.Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: BorderRadius.EXTRA_LARGE,
    backgroundColor: colors.neutral.white,
    overflow: 'hidden',
  },
  text: { ...typography.body.default, color: colors.gray.medium },
  term: { ...typography.body.default, flexShrink: 1, fontWeight: FontWeights.MEDIUM, textTransform: 'capitalize', color: colors.gray.dark },
});
