import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';

interface GlobalErrorConfig {
  title?: string;
  message?: string;
  actionText?: string;
}

const hasFields = (value: object): boolean => value instanceof Error || Object.keys(value).length > 0;

/** The error in the error popup, which stays open until the customer closes it. A new error replaces the previous one. */
export const [_globalError, globalErrorReadAtom, globalErrorWriteAtom] = readWriteAtoms<
  GlobalErrorConfig | null,
  GlobalErrorConfig | Error | null | undefined
>(null, (error, _get, set, baseAtom) => {
  if (!error || !hasFields(error)) return set(baseAtom, null);
  const { actionText, message, title } = error as GlobalErrorConfig;
  set(baseAtom, { actionText, message, title });
});

export const useGetGlobalErrorAtom = createValueHook(globalErrorReadAtom);
export const useGlobalErrorConfig = createSelectorHook(globalErrorReadAtom, (error) => error);
export const useSetGlobalErrorAtom = createSetterHook(globalErrorWriteAtom);
