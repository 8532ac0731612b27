import { NavigationContainerRefContext } from '@react-navigation/native';
import { useContext } from 'react';

/** Runs work for a page with a signal that aborts once the shopper leaves it. A page that is yet to come to the front counts from then on. */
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
