import type { UseQueryResult } from '@tanstack/react-query';
import { useEffect, type ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { ScreenSpacing, Spinner, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { showErrorToast } from '@/design-system/toasts';

import { HomeErrorScreen } from './app-init-gate/home-error-screen';

interface LoadedPageProps<Data> {
  query: UseQueryResult<Data>;
  /** Renders the content. `data` is undefined while the query is loading. */
  children: (data: Data | undefined) => ReactNode;
  showsVerticalScrollIndicator?: boolean;
}

/** Screen for the data of one query. A failed query shows a retry button; a failed refetch keeps the old data. */
export function LoadedPage<Data>({
  query: { data, isError, isLoading, refetch },
  children,
  showsVerticalScrollIndicator,
}: LoadedPageProps<Data>) {
  const paddingBottom = useBottomInset();
  const hasOldData = isError && data !== undefined;
  useEffect(() => {
    if (hasOldData) showErrorToast({});
  }, [hasOldData]);
  if (isError && !hasOldData) return <HomeErrorScreen title="" onRetry={() => void refetch()} />;
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      showsVerticalScrollIndicator={showsVerticalScrollIndicator}
      style={styles.page}
      contentContainerStyle={[styles.content, { paddingBottom }]}
    >
      {children(data)}
      {isLoading && <Spinner />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { flexGrow: 1, paddingHorizontal: ScreenSpacing.DEFAULT, paddingTop: ScreenSpacing.SMALL },
});
