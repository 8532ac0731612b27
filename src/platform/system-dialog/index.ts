import { Alert } from 'react-native';

import type { ConfirmInDialog } from './types';

export const confirmInDialog: ConfirmInDialog = ({ title, message, confirmText, cancelText }) =>
  new Promise((resolve) => {
    Alert.alert(
      title,
      message,
      [
        { text: cancelText, style: 'cancel', onPress: () => resolve(false) },
        { text: confirmText, onPress: () => resolve(true) },
      ],
      { cancelable: true, onDismiss: () => resolve(false) },
    );
  });
