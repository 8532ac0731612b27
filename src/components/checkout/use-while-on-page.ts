import { NavigationContainerRefContext } from '@react-navigation/native';
import { useContext } from 'react';

/**
 * Runs async work for a screen with an AbortSignal, which aborts when the customer leaves the screen. If the screen isn't focused
 * yet, this applies as soon as it is.
 */
export function useWhileOnPage(name: string) {
  const navigation = useContext(NavigationContainerRefContext);
  return async <Result>(work: (signal: AbortSignal) => Promise<Result>): Promise<Result> => {
    const controller = new AbortController();
    let wasInFront = false;
    const look = () => {
      const isInFront = navigation?.getCurrentRoute()?.name === name;
      if (wasInFront && !isInFront) controller.abort();
      wasInFront = isInFront;
    };
    look();
    const unwatch = navigation?.addListener('state', look);
    try {
      return await work(controller.signal);
    } finally {
      unwatch?.();
    }
  };
}
