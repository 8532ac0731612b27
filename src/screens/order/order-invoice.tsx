import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { Divider } from '@/components/divider';
import { AppStrings } from '@/core/app-strings';
import { Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { runWithLoader } from '@/design-system/loader';
import { showInfoToast } from '@/design-system/toasts';
import { removeInvoice, viewInvoice } from '@/features/orders/invoice';
import type { OrderDetails } from '@/features/orders/order-details';
import { device } from '@/platform/device';

const texts = AppStrings.orderDetails;
const isIPhone = device.operatingSystem === 'ios';
const popupTexts = isIPhone
  ? { title: texts.VIEW_INVOICE, message: texts.DO_YOU_WANT_TO_VIEW_INVOICE }
  : { title: texts.DOWNLOAD_INVOICE, message: texts.DO_YOU_WANT_TO_DOWNLOAD_INVOICE };

/** Downloads the invoice as a PDF after a confirmation. With `opensByItself`, the confirmation shows as soon as the order has loaded. */
export function OrderInvoice({ order, opensByItself }: { order: OrderDetails; opensByItself: boolean }) {
  const invoice = { pdfName: order.orderedID, pdfUrl: order.invoiceUrl };
  const [isPopupOpen, setPopupOpen] = useState(false);
  // Store the ID, not the `order` object: each change of the order, such as its cancellation, replaces that object.
  const [openedForId, setOpenedForId] = useState('');
  if (opensByItself && openedForId !== order.orderedID) {
    setOpenedForId(order.orderedID);
    setPopupOpen(true);
  }
  const isDownloading = useRef(false);
  const downloadedPaths = useRef<string[]>([]);
  useEffect(() => {
    const paths = downloadedPaths.current;
    return () => paths.forEach((path) => void removeInvoice(path));
  }, []);

  async function view(): Promise<void> {
    setPopupOpen(false);
    if (isDownloading.current) return;
    isDownloading.current = true;
    // Android downloads the invoice in the background and shows its own notification, so it needs no loader.
    const path = await (isIPhone ? runWithLoader(() => viewInvoice(invoice)) : viewInvoice(invoice));
    isDownloading.current = false;
    if (path) downloadedPaths.current.push(path);
  }

  return (
    <>
      <Divider />
      <Pressable
        accessibilityRole="button"
        onPress={() => (isDownloading.current ? showInfoToast({ message: texts.DOWNLOAD_IN_PROGRESS }) : setPopupOpen(true))}
        style={styles.row}
        testID="viewInvoice"
      >
        <Icon name="document-text-outline" size={20} color={colors.neutral.black} />
        <Text style={styles.text}>{texts.VIEW_INVOICE}</Text>
        <Icon name="chevron-forward-outline" size={20} color={colors.gray.medium} />
      </Pressable>
      <ConfirmationPopup
        visible={isPopupOpen}
        {...popupTexts}
        okText={AppStrings.ordered.YES}
        cancelText={AppStrings.ordered.NO}
        onOkPress={() => void view()}
        onClose={() => setPopupOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: ScreenSpacing.DEFAULT },
  text: { ...typography.body.default, flex: 1, color: colors.neutral.black },
});
