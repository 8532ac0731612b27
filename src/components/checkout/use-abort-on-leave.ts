import { NavigationContainerRefContext } from '@react-navigation/native';
import { useContext } from 'react';

/**
 * Returns a function that runs async work with an AbortSignal. The signal aborts when the customer leaves the screen `name`. The
 * work may start before this screen opens.
 */
export function useAbortOnLeave(name: string) {
  const navigation = useContext(NavigationContainerRefContext);
  return async <Result>(work: (signal: AbortSignal) => Promise<Result>): Promise<Result> => {
    const controller = new AbortController();
    let wasFocused = false;
    const checkRoute = () => {
      const isFocused = navigation?.getCurrentRoute()?.name === name;
      if (wasFocused && !isFocused) controller.abort();
      wasFocused = isFocused;
    };
    checkRoute();
    const unwatch = navigation?.addListener('state', checkRoute);
    try {
      return await work(controller.signal);
    } finally {
      unwatch?.();
    }
  };
}
