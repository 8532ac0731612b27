import { useImperativeHandle, useRef, useState } from 'react';

import type { WebAddressProps } from './types';

const FILL = { flex: 1, width: '100%', border: 0 } as const;

/** Browsers keep at least as many steps. From then on their number may stand still. */
const COUNTED_STEPS = 50;

/** Empty for pages of others, which a browser keeps to themselves. */
function readAddress(frame: HTMLIFrameElement): string {
  try {
    return frame.contentWindow?.location.href ?? '';
  } catch {
    return '';
  }
}

function hide(frame: HTMLIFrameElement, id: string): void {
  const element = readAddress(frame) && frame.contentDocument?.getElementById(id);
  if (element) element.style.display = 'none';
}

export function WebAddress({ ref, url, onMove, onLoadEnd, renderLoading, hiddenElementId }: WebAddressProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoaded, setLoaded] = useState(false);
  // A frame doesn't tell how far back it can go.
  const visited = useRef<string[]>([]);
  const stepsBefore = useRef(0);
  const isGoingBack = useRef(false);

  useImperativeHandle(
    ref,
    () => ({
      goBack() {
        isGoingBack.current = true;
        // The frame's steps are part of the window's.
        window.history.back();
      },
    }),
    [],
  );

  function follow(loaded: HTMLIFrameElement): void {
    const address = readAddress(loaded);
    const steps = visited.current;
    if (!steps.length) stepsBefore.current = window.history.length;
    // A page may send the shopper on in place of itself: one more step back would leave the app.
    const isInPlace = window.history.length < Math.min(stepsBefore.current + steps.length, COUNTED_STEPS);
    if (isGoingBack.current || (address && steps.at(-2) === address)) steps.pop();
    else if (isInPlace) steps[steps.length - 1] = address;
    else if (!address || steps.at(-1) !== address) steps.push(address);
    isGoingBack.current = false;
    onMove?.({ url: address, canGoBack: steps.length > 1 });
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
