import { StyleSheet, View } from 'react-native';

import { colors } from '@/design-system';

/** Grey band between the sections of a screen. */
export const Divider = () => <View style={styles.band} />;

const styles = StyleSheet.create({ band: { height: 12, backgroundColor: colors.line.extraLight } });
