import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

/**
 * Returns a component whose code loads when it is first rendered. React.lazy() can show its fallback for 300 ms, however
 * fast the code loads. If loading fails, the component throws, and loads again when it is mounted again.
 */
export function lazyComponent<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let loaded: ComponentType<Props> | undefined;
  return function LazyComponent({ placeholder = null, ...props }: Props & { placeholder?: ReactNode }) {
    const [Component, setComponent] = useState(() => loaded);
    useEffect(() => {
      // Another instance may have loaded the code since this one rendered.
      if (loaded) return setComponent(() => loaded);
      const save = (component: ComponentType<Props>) => {
        loaded = component;
        setComponent(() => component);
      };
      const fail = (error: unknown) =>
        setComponent(() => {
          throw error;
        });
      void load().then(save, fail);
    }, []);
    return Component ? <Component {...(props as unknown as Props)} /> : placeholder;
  };
}
