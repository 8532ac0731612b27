import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, View, type PressableProps } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, Icon, IconSizes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { usePopularCategories, usePopularSearch } from '@/features/catalogue/popular-search';
import { useGetRecentSearches } from '@/state/recent-search';

import { CategoryItem } from '../grid/category-item';
import { Grid } from '../grid/grid';

const { RECENT_SEARCH, POPULAR_SEARCH, POPULAR_CATEGORIES } = AppStrings.search;
const ROWS = [0, 1, 2, 3, 4];

function Chip({ title, icon, ...press }: Omit<PressableProps, 'style' | 'children'> & { title: string; icon: string }) {
  return (
    <Pressable accessibilityRole="button" {...press} style={styles.chip}>
      <Icon name={icon} size={IconSizes.MEDIUM} color={colors.extras.orange} />
      <Text numberOfLines={1} style={styles.chipText}>
        {title}
      </Text>
    </Pressable>
  );
}

function SearchSection({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  );
}

function RecentSearches({ onPress }: { onPress: (text: string) => void }) {
  const searches = useGetRecentSearches();
  if (!searches.length) return null;
  return (
    <SearchSection title={RECENT_SEARCH}>
      <View style={styles.recent}>
        {searches.map((text) => (
          <Chip key={text} title={text} icon="reload-outline" onPress={() => onPress(text)} />
        ))}
      </View>
    </SearchSection>
  );
}

function PopularCategories() {
  const navigation = useNavigation();
  const categories = usePopularCategories();
  if (!categories.length) return null;
  return (
    <SearchSection title={POPULAR_CATEGORIES}>
      <Grid
        data={categories}
        columns={4}
        gutter={ScreenSpacing.DEFAULT}
        width="25%"
        itemStyles={styles.cell}
        keyExtractor={({ id }) => id}
        renderItem={({ item: { id, label = '', icon, img } }) => (
          <CategoryItem
            imageURL={icon || img}
            categoryTitle={label}
            imageWidth="80%"
            onPress={() => {
              const analyticsOrigin = Analytics.generateAddToCartOrigin({ source: 'category', value: id });
              navigation.navigate('Products', { categoryId: id, analyticsOrigin });
              Analytics.trackCategoryClick({ categoryName: label, categoryId: id, route: 'Search' });
            }}
          />
        )}
      />
    </SearchSection>
  );
}

function PopularSearchSkeletonLoader() {
  return (
    <View accessibilityRole="progressbar" style={styles.skeleton}>
      {ROWS.map((row) => (
        <View key={row} style={styles.skeletonRow}>
          <SkeletonLoader width="47%" height={50} />
          <SkeletonLoader width="47%" height={50} />
        </View>
      ))}
    </View>
  );
}

/** Suggestions while the search text is too short for a search: recent searches, popular searches and popular categories. */
export function SearchPanels({ onPress }: { onPress: (text: string) => void }) {
  const paddingBottom = useBottomInset();
  const { data, isLoading } = usePopularSearch();
  const sections: Record<string, ReactNode> = {
    queries: data?.queries.length ? (
      <SearchSection key="queries" title={POPULAR_SEARCH}>
        <Grid
          data={data.queries}
          columns={2}
          gutter={ScreenSpacing.DEFAULT}
          width="50%"
          itemStyles={styles.cell}
          keyExtractor={(text) => text}
          renderItem={({ item: text, index }) => (
            <View style={index % 2 === 0 && styles.left}>
              <Chip title={text} icon="trending-up-outline" onPress={() => onPress(text)} testID={`popularSearch${text}`} />
            </View>
          )}
        />
      </SearchSection>
    ) : null,
    categories: <PopularCategories key="categories" />,
  };
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ paddingBottom }}
    >
      <RecentSearches onPress={onPress} />
      {isLoading ? <PopularSearchSkeletonLoader /> : data?.display.map((name) => sections[name])}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: ScreenSpacing.DEFAULT },
  title: { ...typography.title.bold, marginBottom: ScreenSpacing.DEFAULT },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  chipText: { ...typography.body.default, flexShrink: 1, fontWeight: FontWeights.MEDIUM, color: colors.gray.dark },
  recent: { flexDirection: 'row', flexWrap: 'wrap', gap: ScreenSpacing.SMALL },
  cell: { marginLeft: 0 },
  left: { marginRight: ScreenSpacing.DEFAULT },
  skeleton: { gap: ScreenSpacing.DEFAULT, marginTop: ScreenSpacing.DEFAULT },
  skeletonRow: { flexDirection: 'row', justifyContent: 'space-between' },
});
