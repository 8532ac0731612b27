import { StyleSheet, View } from 'react-native';

import { Spinner } from '@/design-system';

/** Spinner in the middle of a web view, shown while its page loads. */
export const PageSpinner = () => (
  <View style={styles.box}>
    <Spinner />
  </View>
);

const styles = StyleSheet.create({ box: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' } });
