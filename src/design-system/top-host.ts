import { atom, useAtom } from 'jotai';
import { useEffect, useId } from 'react';

/** Each open window has a place for what concerns the whole app. Only the last one draws: the hook tells it so. */
export function createTopHost(): () => boolean {
  const hostsAtom = atom<readonly string[]>([]);
  return function useIsTopHost() {
    const id = useId();
    const [hosts, setHosts] = useAtom(hostsAtom);
    useEffect(() => {
      setHosts((others) => [...others, id]);
      return () => setHosts((all) => all.filter((other) => other !== id));
    }, [id, setHosts]);
    return hosts.at(-1) === id;
  };
}
