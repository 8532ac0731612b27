import { ScrollView, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { toStringSafe } from '@/core/texts';

import { ButtonSize, ButtonTypes } from './button-styles';
import { Button } from './buttons';
import { LazyHTML } from './lazy-html';
import { Popup } from './popup';
import { Text } from './text';
import { ScreenSpacing, colors, typography } from './tokens';

interface InfoPopupProps {
  visible?: boolean;
  /** Called with false after OK, and with true if the customer closes the popup in another way, such as a tap on the backdrop. */
  closePopup: (isBackdrop: boolean) => void;
  title?: unknown;
  body?: unknown;
  okText?: string;
  showInWebView?: boolean;
  addBodyPadding?: boolean;
  width?: number;
}

export function InfoPopup({
  visible,
  closePopup,
  title,
  body,
  okText,
  showInWebView = false,
  addBodyPadding = false,
  width,
}: InfoPopupProps) {
  const message = toStringSafe(body);
  return (
    <Popup
      visible={visible}
      width={width}
      title={toStringSafe(title)}
      onClose={closePopup}
      body={
        // Long texts such as terms scroll, so that the button stays on the card.
        <ScrollView style={styles.body}>
          {showInWebView ? (
            <View style={addBodyPadding && styles.htmlBox}>
              <LazyHTML body={message} tagsStyles={htmlStyles} />
            </View>
          ) : (
            <Text style={styles.message}>{message}</Text>
          )}
        </ScrollView>
      }
      footer={
        <View style={styles.footer}>
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.FILL}
            title={okText || AppStrings.ordered.OK}
            onPress={() => closePopup(false)}
            testID="closeButton"
          />
        </View>
      }
    />
  );
}

const htmlStyles = { ul: { listStyleType: 'none', margin: 0, padding: 0 } } as const;

const styles = StyleSheet.create({
  body: { flexGrow: 0 },
  message: { ...typography.body.small, color: colors.gray.dark, marginVertical: 12, textAlign: 'center' },
  htmlBox: { padding: ScreenSpacing.DEFAULT },
  footer: { marginBottom: 8 },
});
