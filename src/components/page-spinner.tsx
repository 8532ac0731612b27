import { StyleSheet, View } from 'react-native';

import { Spinner } from '@/design-system';

/** In the middle of a page of the web while it loads. */
export const PageSpinner = () => (
  <View style={styles.box}>
    <Spinner />
  </View>
);

const styles = StyleSheet.create({ box: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' } });
