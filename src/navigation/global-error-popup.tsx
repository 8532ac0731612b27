import { AppStrings } from '@/core/app-strings';
import { InfoPopup } from '@/design-system/info-popup';
import { OverModalContext } from '@/design-system/popup-layers';
import { useGlobalErrorConfig, useSetGlobalErrorAtom } from '@/state/global-error';

/** A popup over all screens that shows the latest global error until the customer closes it. */
export function GlobalErrorPopup() {
  const error = useGlobalErrorConfig();
  const setError = useSetGlobalErrorAtom();
  if (!error) return null;
  return (
    <OverModalContext value>
      <InfoPopup
        visible
        title={error.title || AppStrings.errors.KELVARO}
        body={error.message || AppStrings.errors.SOMETHING_WENT_WRONG}
        okText={error.actionText || AppStrings.ordered.OK}
        closePopup={() => setError(null)}
      />
    </OverModalContext>
  );
}
