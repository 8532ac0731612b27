import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BackButton } from './back-button';
import { Text } from './text';
import { FontWeights, ScreenSpacing, colors } from './tokens';

interface ScreenHeaderProps {
  title?: string;
  /** Rendered if there is no `title`. */
  titleComponent?: (props: Record<string, never>) => ReactNode;
  rightContent?: (props: Record<string, never>) => ReactNode;
  isTransparentBackground?: boolean;
  onGoBack?: () => void;
}

export function ScreenHeader({ title, titleComponent, rightContent, isTransparentBackground = false, onGoBack }: ScreenHeaderProps) {
  const navigation = useNavigation();
  const goBack = () => {
    if (navigation.canGoBack()) navigation.goBack();
    onGoBack?.();
  };
  return (
    <View style={[styles.header, !isTransparentBackground && styles.filled]}>
      <BackButton goBack={goBack} />
      {title ? (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      ) : (
        titleComponent?.({})
      )}
      <View>{rightContent?.({})}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: ScreenSpacing.DEFAULT,
  },
  filled: { backgroundColor: colors.neutral.white },
  title: { flexShrink: 1, marginHorizontal: ScreenSpacing.SMALL, fontWeight: FontWeights.BOLD },
});
