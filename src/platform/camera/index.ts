import { UIImagePickerPresentationStyle, launchCameraAsync, requestCameraPermissionsAsync } from 'expo-image-picker';
import { Platform } from 'react-native';

import type { Camera } from './types';

export const camera: Camera = {
  async capturePhoto() {
    const permission = await requestCameraPermissionsAsync().catch(() => null);
    // iOS shows the permission prompt only once. After that, only the system settings can grant the permission.
    if (!permission?.granted) return Platform.OS === 'ios' || permission?.canAskAgain === false ? 'blocked' : undefined;
    const { assets } = await launchCameraAsync({
      mediaTypes: ['images'],
      quality: 0.8,
      presentationStyle: UIImagePickerPresentationStyle.FULL_SCREEN,
    });
    const photo = assets?.[0];
    return photo && { filePath: photo.uri, fileName: photo.fileName || `${Date.now()}.jpg` };
  },
};
