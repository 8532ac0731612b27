import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { Button, ButtonSize, ButtonTypes, Popup, ScreenSpacing, Text, colors, typography } from '@/design-system';

import { openSystemSettings } from './open-system-settings';

const { CANCEL, SETTINGS, ENABLE_LOCATION_PERMISSION, ENABLE_LOCATION_PERMISSION_IN_SETTINGS } = AppStrings.geolocation;

interface LocationPermissionRequiredModalProps {
  visible: boolean;
  onClose: () => void;
  title?: string;
  description?: string;
  /** Replaces `description`. */
  descriptionAsElement?: ReactNode;
}

export function LocationPermissionRequiredModal({
  visible,
  onClose,
  title = ENABLE_LOCATION_PERMISSION,
  description = ENABLE_LOCATION_PERMISSION_IN_SETTINGS,
  descriptionAsElement,
}: LocationPermissionRequiredModalProps) {
  function openSettings(): void {
    void to(openSystemSettings());
    onClose();
  }

  return (
    <Popup
      visible={visible}
      title={title}
      onClose={onClose}
      body={descriptionAsElement ?? <Text style={styles.description}>{description}</Text>}
      footer={
        <View style={styles.footer}>
          <View style={styles.half}>
            <Button size={ButtonSize.LARGE} type={ButtonTypes.OUTLINE} title={CANCEL} onPress={onClose} testID="cancel" />
          </View>
          <View style={styles.half}>
            <Button size={ButtonSize.LARGE} title={SETTINGS} onPress={openSettings} testID="Settings" />
          </View>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  description: { ...typography.body.default, color: colors.gray.dark, textAlign: 'center', marginVertical: 12 },
  footer: { flexDirection: 'row', gap: ScreenSpacing.SMALL, marginBottom: ScreenSpacing.SMALL },
  half: { flex: 1 },
});
