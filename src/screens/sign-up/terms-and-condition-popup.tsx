import { ScrollView, StyleSheet } from 'react-native';

import { PopupCloseButton } from '@/components/popup-close-button';
import { AppStrings } from '@/core/app-strings';
import { StoreTypes } from '@/core/constants';
import { Button, ButtonSize, ButtonTypes, Popup, ScreenSpacing, Spinner } from '@/design-system';
import { LazyHTML } from '@/design-system/lazy-html';
import { useTermsQuery } from '@/features/account/information-pages';

interface TermsAndConditionPopupProps {
  visible: boolean;
  onClose: () => void;
}

/** Loads the terms together with the screen, so that they are ready when the customer opens the popup. */
export function TermsAndConditionPopup({ visible, onClose }: TermsAndConditionPopupProps) {
  const { data, isError, isFetching, refetch } = useTermsQuery(StoreTypes.KLV);
  return (
    <Popup
      visible={visible}
      onClose={onClose}
      title={AppStrings.register.T_AND_C}
      body={
        <ScrollView bounces={false} contentContainerStyle={styles.body}>
          {isFetching && !data && <Spinner />}
          {isError && !isFetching && (
            <Button size={ButtonSize.SMALL} type={ButtonTypes.CLEAR} title={AppStrings.product.RETRY} onPress={() => void refetch()} />
          )}
          {data && <LazyHTML placeholder={<Spinner />} body={data.terms ?? ''} />}
        </ScrollView>
      }
      footer={<PopupCloseButton onClosePress={onClose} />}
    />
  );
}

const styles = StyleSheet.create({ body: { paddingVertical: ScreenSpacing.SMALL } });
