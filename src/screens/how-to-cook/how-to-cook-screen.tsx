import { FlatList, StyleSheet, View } from 'react-native';

import { LoadingFailed } from '@/components/loading-failed';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { useCookingVideosQuery } from '@/features/catalogue/cooking-videos';

import { HowToCookVideo } from './how-to-cook-video';

const BLOCKS = [0, 1, 2, 3];

const HowToCookScreenSkeletonLoader = () => (
  <View accessibilityRole="progressbar" style={[styles.page, styles.skeleton]}>
    {BLOCKS.map((block) => (
      <SkeletonLoader key={block} width="100%" height={180} skeletonStyles={styles.block} />
    ))}
  </View>
);

/** Lists videos and texts that explain how to cook the products. */
export function HowToCookScreen() {
  const { data: entries, isLoading, isLoadingError, refetch } = useCookingVideosQuery();
  if (isLoading) return <HowToCookScreenSkeletonLoader />;
  if (isLoadingError) {
    return (
      <View style={[styles.page, styles.content]}>
        <LoadingFailed retry={refetch} />
      </View>
    );
  }
  return (
    <FlatList
      data={entries}
      keyExtractor={({ product_id }, position) => `${product_id}${position}`}
      renderItem={({ item }) => <HowToCookVideo url={item.video_link} title={item.title} description={item.description} />}
      ListEmptyComponent={<Text style={styles.nothing}>{AppStrings.product.NO_VIDEOS_FOUND}</Text>}
      overScrollMode="never"
      bounces={false}
      showsVerticalScrollIndicator={false}
      // Each video is a web page, so keep only a few mounted.
      initialNumToRender={3}
      maxToRenderPerBatch={1}
      windowSize={1.1}
      removeClippedSubviews
      style={styles.page}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { padding: ScreenSpacing.DEFAULT },
  skeleton: { gap: ScreenSpacing.DEFAULT, padding: ScreenSpacing.DEFAULT, overflow: 'hidden' },
  block: { borderRadius: BorderRadius.LARGE },
  nothing: { ...typography.body.default, textAlign: 'center' },
});
