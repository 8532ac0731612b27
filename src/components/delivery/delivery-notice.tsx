import { StyleSheet, View, type ViewProps } from 'react-native';

import { BorderRadius, FontWeights, colors } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';
import { SHADOW_LIGHT } from '@/design-system/tokens';

interface Props extends Pick<ViewProps, 'onLayout'> {
  /** May contain HTML. */
  notice: string;
  /** True to show a shadow instead of a border. */
  isFloating?: boolean;
}

const tagsStyles = {
  div: { color: colors.extras.notice, fontSize: 13, lineHeight: 16, fontWeight: FontWeights.MEDIUM, textAlign: 'center' },
} as const;

/** Notice from the server, for example about the delivery. */
export function DeliveryNotice({ notice, isFloating = false, onLayout }: Props) {
  return (
    <View onLayout={onLayout} style={styles.layer}>
      <View style={[styles.box, isFloating ? SHADOW_LIGHT : styles.border]}>
        <LazyHTML body={`<div>${notice}</div>`} tagsStyles={tagsStyles} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Without `isolation`, Android renders the notice on top of a sheet that is open above it, because a floating notice has a shadow.
  layer: { isolation: 'isolate' },
  box: { padding: 8, borderRadius: BorderRadius.LARGE, backgroundColor: colors.neutral.white },
  border: { borderWidth: 1, borderColor: colors.gray.extraLight },
});
