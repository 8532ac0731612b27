import { NavigationContainerRefContext } from '@react-navigation/native';
import { useContext } from 'react';

/**
 * Runs async work with an AbortSignal, which aborts when the customer leaves the screen `name`. If the work starts before this screen
 * is focused, the signal aborts when the customer has opened the screen and then leaves it.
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
