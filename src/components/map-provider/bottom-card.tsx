import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ButtonTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { SHADOW_EXTRA_DARK } from '@/design-system/tokens';

const { UNABLE_TO_FETCH_LOCATION_DETAILS, NOT_HERE_YET, NOT_HERE_MESSAGE, CONFIRM_LOCATION_SMALL } = AppStrings.deliverLocationMap;

export function BottomCard({ children, style, ...props }: ViewProps & { children: ReactNode }) {
  const bottomInset = useBottomInset();
  return (
    <View {...props} style={[styles.card, { paddingBottom: bottomInset }, style]}>
      {children}
    </View>
  );
}

export function CheckFailedCard({ onRetry, children }: { onRetry: () => void; children?: ReactNode }) {
  return (
    <BottomCard>
      {children}
      <Text accessibilityRole="alert" style={styles.message}>
        {UNABLE_TO_FETCH_LOCATION_DETAILS}
      </Text>
      <Button size={ButtonSize.LARGE} title={AppStrings.prediction.RETRY} onPress={onRetry} testID="retry" />
    </BottomCard>
  );
}

interface NotServedCardProps {
  onUseCurrentLocation: () => void;
  onConfirm: () => void;
}

export function NotServedCard({ onUseCurrentLocation, onConfirm }: NotServedCardProps) {
  return (
    <BottomCard>
      <View accessibilityRole="alert">
        <Text style={styles.title}>{NOT_HERE_YET}</Text>
        <Text style={styles.message}>{NOT_HERE_MESSAGE}</Text>
      </View>
      <Button
        size={ButtonSize.LARGE}
        title={AppStrings.localitySelection.USE_CURRENT_LOCATION}
        onPress={onUseCurrentLocation}
        testID="useCurrentLocation"
      />
      <Button
        size={ButtonSize.LARGE}
        type={ButtonTypes.CLEAR}
        title={CONFIRM_LOCATION_SMALL}
        onPress={onConfirm}
        testID="confirmNonServiceable"
      />
    </BottomCard>
  );
}

const styles = StyleSheet.create({
  card: {
    ...SHADOW_EXTRA_DARK,
    gap: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.DEFAULT,
    backgroundColor: colors.neutral.white,
  },
  title: { ...typography.title.bold, textAlign: 'center', marginBottom: ScreenSpacing.SMALL },
  message: { ...typography.body.default, color: colors.gray.dark, textAlign: 'center' },
});
