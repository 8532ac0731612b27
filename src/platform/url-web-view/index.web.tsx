import { useImperativeHandle, useRef, useState } from 'react';

import type { UrlWebViewProps } from './types';

const FILL = { flex: 1, width: '100%', border: 0 } as const;

/** Browsers keep at least this many history entries. Beyond that, `history.length` may stop growing. */
const MIN_HISTORY_LIMIT = 50;

/** Returns an empty string for pages of other origins, whose URL browsers hide. */
function readUrl(frame: HTMLIFrameElement): string {
  try {
    return frame.contentWindow?.location.href ?? '';
  } catch {
    return '';
  }
}

function hide(frame: HTMLIFrameElement, id: string): void {
  const element = readUrl(frame) && frame.contentDocument?.getElementById(id);
  if (element) element.style.display = 'none';
}

export function UrlWebView({ ref, url, onNavigate, onLoadEnd, renderLoading, hiddenElementId }: UrlWebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoaded, setLoaded] = useState(false);
  // An iframe doesn't reveal its history, so keep track of it here.
  const visited = useRef<string[]>([]);
  const stepsBefore = useRef(0);
  const isGoingBack = useRef(false);

  useImperativeHandle(
    ref,
    () => ({
      goBack() {
        isGoingBack.current = true;
        // The iframe's history entries are part of the window's history.
        window.history.back();
      },
    }),
    [],
  );

  function follow(loaded: HTMLIFrameElement): void {
    const loadedUrl = readUrl(loaded);
    const steps = visited.current;
    if (!steps.length) stepsBefore.current = window.history.length;
    // A redirect may replace the iframe's last history entry. If the redirect counted as a new entry, goBack() could leave the current screen.
    const isInPlace = window.history.length < Math.min(stepsBefore.current + steps.length, MIN_HISTORY_LIMIT);
    if (isGoingBack.current || (loadedUrl && steps.at(-2) === loadedUrl)) steps.pop();
    else if (isInPlace) steps[steps.length - 1] = loadedUrl;
    else if (!loadedUrl || steps.at(-1) !== loadedUrl) steps.push(loadedUrl);
    isGoingBack.current = false;
    onNavigate?.({ url: loadedUrl, canGoBack: steps.length > 1 });
  }

  return (
    <>
      <iframe
        ref={frame}
        src={url}
        style={FILL}
        title="Page"
        onLoad={({ currentTarget }) => {
          if (hiddenElementId) hide(currentTarget, hiddenElementId);
          setLoaded(true);
          follow(currentTarget);
          onLoadEnd?.();
        }}
      />
      {!isLoaded && renderLoading?.()}
    </>
  );
}
