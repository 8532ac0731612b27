import { onBackPress } from '../back-press';

/** Covers the whole window, including the app's popups. */
const COVER = 'position:fixed;inset:0;width:100%;height:100%;border:0;background:#fff;z-index:10000';

type Report = Record<string, unknown>;

/**
 * Reported if the payment result can't be read. It counts as a failed payment, so the retry screen opens and fetches the
 * payment status from the server.
 */
const UNREADABLE: Report = { event: 'process_result', error: true, reject: 'unreadable' };

function readReport(text: string): Report {
  try {
    return (JSON.parse(text) as Report | null) ?? UNREADABLE;
  } catch {
    return UNREADABLE;
  }
}

/**
 * Opens a payment page of the server in an iframe over the app, because the payment SDKs only run in native apps. The
 * payment page reports what the SDK would report. The iframe is removed once `handleReport` returns true.
 */
export function openPaymentFrame(gateway: string, request: string, handleReport: (report: Report) => boolean): void {
  const frame = document.createElement('iframe');
  frame.title = 'Payment';
  frame.style.cssText = COVER;
  frame.src = `/payments/${gateway}?request=${encodeURIComponent(request)}`;
  // The payment page has its own close button, so back navigation does nothing in the app.
  const stopListening = onBackPress(() => true);
  function receiveReport(report: Report): void {
    if (!handleReport(report)) return;
    window.removeEventListener('message', onMessage);
    stopListening();
    frame.remove();
  }
  function onMessage({ source, data }: MessageEvent): void {
    if (source === frame.contentWindow && typeof data === 'string') receiveReport(readReport(data));
  }
  window.addEventListener('message', onMessage);
  // Without a connection, the iframe shows the browser's own error page, which has no close button and can't be read.
  frame.addEventListener('load', () => {
    if (!frame.contentDocument) receiveReport(UNREADABLE);
  });
  document.body.append(frame);
}
