import { StyleSheet, View } from 'react-native';

import { Tabs } from '@/design-system';
import type { Tab, TabsProps } from '@/design-system/tabs';
import { productDescriptionTagsStyles } from '@/design-system/tokens';

import { ShopHTML } from '../shop-html';

/** The text of one tab, as the shop's editors wrote it. */
export function WebViewTab({ body = '' }: { body?: string }) {
  return (
    <View style={styles.text}>
      <ShopHTML body={body} tagsStyles={productDescriptionTagsStyles} />
    </View>
  );
}

/** A single tab needs no strip to choose from. */
export function DescriptionTabs(props: TabsProps<Tab['id']>) {
  return props.tabs.length > 1 ? <Tabs {...props} /> : (props.tabs[0]?.component ?? null);
}

const styles = StyleSheet.create({ text: { marginTop: 8 } });
