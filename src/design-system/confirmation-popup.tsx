import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';

import { ButtonSize, ButtonTypes } from './button-styles';
import { Button } from './buttons';
import { Popup, type PopupProps } from './popup';
import { Text } from './text';
import { colors, typography } from './tokens';

interface ConfirmationPopupProps extends Omit<PopupProps, 'footer' | 'onClose'> {
  message?: string;
  /** Called with true by a press beside the card, without a value by Cancel. */
  onClose: (isBackdrop?: true) => void;
  onCancelPress?: () => void;
  /** The popup stays open until its caller hides it. */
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
  // OK comes first for keyboard and screen reader, and stands at the right.
  row: { flexDirection: 'row-reverse', justifyContent: 'space-between' },
  half: { width: '45%' },
  cancel: { color: colors.gray.dark, textTransform: 'capitalize' },
});
