import { atom } from 'jotai';
import { unwrap } from 'jotai/utils';

import { AppStrings } from '@/core/app-strings';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { useAtomValue } from '@/core/atoms';

const codePushVersionReadAtom = unwrap(atom(getCodePushVersion), () => '0');

/** Returns the app version, followed by the version of the running over-the-air update. */
export const useAppVersion = (): string => `${AppStrings.account.VERSION}${getAppVersion()}.${useAtomValue(codePushVersionReadAtom)}`;
