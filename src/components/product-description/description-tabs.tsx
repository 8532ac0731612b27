import { StyleSheet, View } from 'react-native';

import { Tabs } from '@/design-system';
import type { Tab, TabsProps } from '@/design-system/tabs';
import { productDescriptionTagsStyles } from '@/design-system/tokens';

import { ServerHTML } from '../server-html';

/** HTML content of one tab. */
export function WebViewTab({ body = '' }: { body?: string }) {
  return (
    <View style={styles.text}>
      <ServerHTML body={body} tagsStyles={productDescriptionTagsStyles} />
    </View>
  );
}

/** Tabs of the description. A single tab shows only its content, without a tab bar. */
export function DescriptionTabs(props: TabsProps<Tab['id']>) {
  return props.tabs.length > 1 ? <Tabs {...props} /> : (props.tabs[0]?.component ?? null);
}

const styles = StyleSheet.create({ text: { marginTop: 8 } });
