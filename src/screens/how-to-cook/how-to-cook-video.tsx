import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { EmbeddedVideo } from '@/components/media-popup/embedded-video';
import { ServerHTML } from '@/components/server-html';
import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';

const { READ_MORE, READ_LESS } = AppStrings.product;

interface HowToCookVideoProps {
  /** The ID of the video, not its URL. */
  url?: string;
  title?: string;
  description?: string;
}

export const HowToCookVideo = memo(({ url, title = '', description = '' }: HowToCookVideoProps) => {
  const [isExpanded, setExpanded] = useState(false);
  const [isLoading, setLoading] = useState(true);
  const handleToggleStyles = () => setExpanded((was) => !was);
  return (
    <View style={styles.entry}>
      {url ? <EmbeddedVideo id={url} isLoading={isLoading} onLoadEnd={() => setLoading(false)} /> : null}
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <View style={!isExpanded && styles.collapsed}>
        <ServerHTML body={`<p>${description}</p>`} tagsStyles={blackTags} ignoreCustomBrNode />
      </View>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isExpanded}
        hitSlop={12}
        onPress={handleToggleStyles}
        style={styles.toggle}
        testID="togglePress"
      >
        <Text style={styles.toggleText}>{isExpanded ? READ_LESS : READ_MORE}</Text>
      </Pressable>
    </View>
  );
});

const blackTags = { p: { margin: 0, color: colors.neutral.black } } as const;

const styles = StyleSheet.create({
  entry: { gap: ScreenSpacing.SMALL, marginBottom: 48 },
  title: { ...typography.title.bold },
  collapsed: { height: 63, overflow: 'hidden' },
  toggle: { alignSelf: 'flex-end' },
  toggleText: { ...typography.body.default, textDecorationLine: 'underline' },
});
