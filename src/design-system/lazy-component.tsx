import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

/**
 * A component whose code comes with its first use. React's own way leaves the page white for 300 ms, however soon the code is there.
 * One that could not be loaded fails where it stands, and is loaded anew when it is drawn again.
 */
export function lazyComponent<Props extends object>(load: () => Promise<ComponentType<Props>>, fallback: ReactNode = null) {
  let loaded: ComponentType<Props> | undefined;
  return function LazyComponent({ placeholder = fallback, ...props }: Props & { placeholder?: ReactNode }) {
    const [Component, setComponent] = useState(() => loaded);
    useEffect(() => {
      // Another one may have loaded it since this one was drawn.
      if (loaded) return setComponent(() => loaded);
      const keep = (component: ComponentType<Props>) => {
        loaded = component;
        setComponent(() => component);
      };
      const fail = (error: unknown) =>
        setComponent(() => {
          throw error;
        });
      void load().then(keep, fail);
    }, []);
    return Component ? <Component {...(props as unknown as Props)} /> : placeholder;
  };
}
