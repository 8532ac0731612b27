import { useState, type ReactNode } from 'react';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { InfoPopup } from '@/design-system/info-popup';
import { runWithLoader } from '@/design-system/loader';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { cancelOrderMutation, type CancelResponse } from '@/features/orders/cancel-order';
import { runMutation } from '@/state/query-client';

const texts = AppStrings.ordered;

/** Returns a function that cancels an order once the customer has confirmed it. The screen has to render `popups`. */
export function useCancelOrder(onResultClose?: () => void): { askToCancel: (entityId: string) => void; popups: ReactNode } {
  const [idToCancel, setIdToCancel] = useState('');
  const [result, setResult] = useState<CancelResponse | null>(null);

  const cancel = useOneAtATime(async () => {
    setIdToCancel('');
    const [error, response] = await to(runWithLoader(() => runMutation(cancelOrderMutation, { entityId: idToCancel })));
    // An error already shows in the global error popup.
    if (!error) setResult(response);
  });

  function closeResult(): void {
    setResult(null);
    onResultClose?.();
  }

  const popups = (
    <>
      <ConfirmationPopup
        visible={idToCancel !== ''}
        title={texts.CANCEL_ORDER_}
        message={texts.POPUP_TITLE}
        okText={texts.YES}
        cancelText={texts.NO}
        onOkPress={() => void cancel()}
        onClose={() => setIdToCancel('')}
      />
      <InfoPopup visible={result !== null} title={result?.status} body={result?.text} okText={texts.OK} closePopup={closeResult} />
    </>
  );
  return { askToCancel: setIdToCancel, popups };
}
