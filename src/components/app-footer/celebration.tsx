import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { appData } from '@/core/app-data';
import { vibrate } from '@/platform/vibration';

import { PartyPopper } from './party-popper';

const POPPER_MS = 1000;
const VIBRATION_MS = 100;

/** Confetti and a vibration for an unlocked offer, only once per launch. */
export function Celebration() {
  const navigation = useNavigation();
  // Screens below the focused one render this component too. Confetti on such a screen would be invisible.
  const [isFirst] = useState(() => navigation.isFocused() && !appData.getIsPartyPopperShownOnce());
  const [isOpen, setOpen] = useState(isFirst);
  useEffect(() => {
    if (!isFirst) return;
    appData.setIsPartyPopperShownOnce(true);
    vibrate(VIBRATION_MS);
  }, [isFirst]);
  return <PartyPopper isOpen={isOpen} duration={POPPER_MS} onClose={() => setOpen(false)} />;
}
