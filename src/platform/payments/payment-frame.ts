import { onBackPress } from '../back-press';

/** Above the app's popups, too. */
const COVER = 'position:fixed;inset:0;width:100%;height:100%;border:0;background:#fff;z-index:10000';

type Report = Record<string, unknown>;

/** Who cannot read the outcome asks the shop for it, as after a failed payment. */
const UNREADABLE: Report = { event: 'process_result', error: true, reject: 'unreadable' };

function readReport(text: string): Report {
  try {
    return (JSON.parse(text) as Report | null) ?? UNREADABLE;
  } catch {
    return UNREADABLE;
  }
}

/**
 * A browser has no payment kits. The shop's own page stands in for them, in a frame over the app, and reports
 * in the form of the kit. The frame goes when `hear` has had enough.
 */
export function openPaymentFrame(gateway: string, request: string, hear: (report: Report) => boolean): void {
  const frame = document.createElement('iframe');
  frame.title = 'Payment';
  frame.style.cssText = COVER;
  frame.src = `/payments/${gateway}?request=${encodeURIComponent(request)}`;
  // The page has its own way back.
  const stopListening = onBackPress(() => true);
  function take(report: Report): void {
    if (!hear(report)) return;
    window.removeEventListener('message', receive);
    stopListening();
    frame.remove();
  }
  function receive({ source, data }: MessageEvent): void {
    if (source === frame.contentWindow && typeof data === 'string') take(readReport(data));
  }
  window.addEventListener('message', receive);
  // Without a connection the browser shows a page of its own, which has no way back and can't be read.
  frame.addEventListener('load', () => {
    if (!frame.contentDocument) take(UNREADABLE);
  });
  document.body.append(frame);
}
