import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ButtonTypes, FontWeights, Popup, Spinner, colors } from '@/design-system';
import { Image } from '@/design-system/image';

interface Props {
  url: string;
  onClose: () => void;
  onOkPress: () => void;
}

/** Shows the photo before the report is sent. */
export function PreviewImagePopup({ url, onClose, onOkPress }: Props) {
  const [isLoading, setLoading] = useState(true);
  return (
    <Popup
      visible={url !== ''}
      title={AppStrings.orderIssue.PREVIEW_IMAGE}
      onClose={onClose}
      maxHeight={100}
      body={
        <View style={styles.image}>
          <Image source={{ uri: url }} contentFit="contain" onLoadEnd={() => setLoading(false)} style={StyleSheet.absoluteFill} />
          {isLoading && <Spinner />}
        </View>
      }
      footer={
        <View style={styles.buttons}>
          <Button
            size={ButtonSize.LARGE}
            disableTextTransform
            title={AppStrings.orderIssue.UPLOAD_AND_SUBMIT_ISSUE}
            titleStyle={styles.ok}
            onPress={onOkPress}
            testID="okButton"
          />
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.OUTLINE}
            accentColor={colors.gray.light}
            disableTextTransform
            title={AppStrings.account.CANCEL}
            titleStyle={styles.cancel}
            onPress={onClose}
            testID="cancelButton"
          />
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  image: { aspectRatio: 0.75, justifyContent: 'center', marginVertical: 24 },
  buttons: { gap: 8 },
  ok: { fontWeight: FontWeights.BOLD },
  cancel: { color: colors.gray.dark },
});
