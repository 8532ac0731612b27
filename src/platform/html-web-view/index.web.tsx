import { useEffect, useImperativeHandle, useRef, useState } from 'react';

import { readPageMessage, toCallScript } from './messages';
import type { HtmlWebViewProps } from './types';

/** Adds the `postMessage` channel that the web view has on native, and opens links in a new tab. */
const BRIDGE = `<base target="_blank"><script>
window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(text, '*') };
</script>`;

const FILL = { position: 'absolute', inset: 0, width: '100%', height: '100%', border: 0 } as const;

type PageWindow = Window & Pick<typeof globalThis, 'eval'>;

export function HtmlWebView({ ref, html, onMessage, renderLoading, onError, onLoadStart, onLoadEnd }: HtmlWebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoaded, setIsLoaded] = useState(false);

  useImperativeHandle(
    ref,
    () => ({
      call: (name, ...values) => (frame.current?.contentWindow as PageWindow | null)?.eval(toCallScript(name, values)),
    }),
    [],
  );

  useEffect(() => {
    function receive({ source, data }: MessageEvent): void {
      const message = source === frame.current?.contentWindow ? readPageMessage(data) : undefined;
      if (message) onMessage(message);
    }
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, [onMessage]);

  useEffect(() => onLoadStart?.(), [onLoadStart]);

  return (
    <>
      <iframe
        ref={frame}
        srcDoc={html.replace('<head>', () => `<head>${BRIDGE}`)}
        style={FILL}
        title="Map"
        onError={onError}
        onLoad={() => {
          setIsLoaded(true);
          onLoadEnd?.();
        }}
      />
      {!isLoaded && renderLoading?.()}
    </>
  );
}
