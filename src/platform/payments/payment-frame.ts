import { onBackPress } from '../back-press';

/** Above the app's popups, too. */
const COVER = 'position:fixed;inset:0;width:100%;height:100%;border:0;background:#fff;z-index:10000';

/**
 * A browser has no payment kits. The shop's own page stands in for them, in a frame over the app, and reports
 * in the form of the kit. The frame goes when `hear` has had enough.
 */
export function openPaymentFrame(gateway: string, request: string, hear: (report: string) => boolean): void {
  const frame = document.createElement('iframe');
  frame.title = 'Payment';
  frame.style.cssText = COVER;
  frame.src = `/payments/${gateway}?request=${encodeURIComponent(request)}`;
  // The page has its own way back.
  const stopListening = onBackPress(() => true);
  function receive({ source, data }: MessageEvent): void {
    if (source !== frame.contentWindow || typeof data !== 'string' || !hear(data)) return;
    window.removeEventListener('message', receive);
    stopListening();
    frame.remove();
  }
  window.addEventListener('message', receive);
  document.body.append(frame);
}
