import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';

import { ButtonSize, ButtonTypes } from './button-styles';
import { Button } from './buttons';
import { Popup, type PopupProps } from './popup';
import { Text } from './text';
import { colors, typography } from './tokens';

interface ConfirmationPopupProps extends Omit<PopupProps, 'footer' | 'onClose'> {
  message?: string;
  /** Called without a value after Cancel, and with true if the customer closes the popup in another way, such as a tap on the backdrop. */
  onClose: (isBackdrop?: true) => void;
  onCancelPress?: () => void;
  /** OK doesn't close the popup. The parent has to hide it. */
  onOkPress?: () => void;
  okText?: string;
  cancelText?: string;
  buttonColor?: string;
  horizontalButton?: boolean;
  disableTextTransform?: boolean;
}

export function ConfirmationPopup({
  message = '',
  body,
  onClose,
  onCancelPress,
  onOkPress,
  okText,
  cancelText,
  buttonColor = colors.accent.primary,
  horizontalButton = false,
  disableTextTransform = false,
  ...props
}: ConfirmationPopupProps) {
  return (
    <Popup
      {...props}
      onClose={onClose}
      body={body ?? <Text style={styles.message}>{message}</Text>}
      footer={
        <View style={horizontalButton ? styles.row : styles.stack}>
          <View style={horizontalButton && styles.half}>
            <Button
              size={ButtonSize.LARGE}
              type={ButtonTypes.FILL}
              accentColor={buttonColor}
              title={okText || AppStrings.account.OK}
              disableTextTransform={disableTextTransform}
              onPress={() => onOkPress?.()}
              testID="okButton"
            />
          </View>
          <View style={horizontalButton && styles.half}>
            <Button
              size={ButtonSize.LARGE}
              type={ButtonTypes.OUTLINE}
              accentColor={colors.gray.light}
              title={cancelText || AppStrings.account.CANCEL}
              titleStyle={styles.cancel}
              disableTextTransform={disableTextTransform}
              onPress={() => {
                onClose();
                onCancelPress?.();
              }}
              testID="cancelButton"
            />
          </View>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  message: { ...typography.body.default, color: colors.gray.dark, marginVertical: 20, textAlign: 'center' },
  stack: { gap: 16 },
  // Shows OK on the right, although it comes first for keyboards and screen readers.
  row: { flexDirection: 'row-reverse', justifyContent: 'space-between' },
  half: { width: '45%' },
  cancel: { color: colors.gray.dark, textTransform: 'capitalize' },
});
