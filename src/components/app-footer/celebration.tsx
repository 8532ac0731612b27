import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { appData } from '@/core/app-data';
import { vibrate } from '@/platform/vibration';

import { PartyPopper } from './party-popper';

const POPPER_MS = 1000;
const VIBRATION_MS = 100;

/** For the first reward since the app was opened, and no other. */
export function Celebration() {
  const navigation = useNavigation();
  // The pages beneath follow the cart too, and nobody would see it there.
  const [isFirst] = useState(() => navigation.isFocused() && !appData.getIsPartyPopperShownOnce());
  const [isOpen, setOpen] = useState(isFirst);
  useEffect(() => {
    if (!isFirst) return;
    appData.setIsPartyPopperShownOnce(true);
    vibrate(VIBRATION_MS);
  }, [isFirst]);
  return <PartyPopper isOpen={isOpen} duration={POPPER_MS} onClose={() => setOpen(false)} />;
}
