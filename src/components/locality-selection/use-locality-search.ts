import { useMemo, useState } from 'react';

import { ALL_LOCALITY, validateIsGCC } from '@/core/constants';
import { getCityFromPincode, getGCCLocalities, getPincodeForGCC, isGCCPincode } from '@/core/location-rules';
import { useLocalitiesList } from '@/features/location/localities';

const PINCODE_LENGTH = 6;

interface SearchedArea {
  countryCode: string;
  /** In a GCC country, the city whose localities are searched. */
  subCity: string;
  /** Initial text of the search. The placeholder pincode of a GCC country is ignored. */
  initialPincode: string;
}

/**
 * Returns the pincode in a pasted address. Uses the last match, because a house number such as "100-102" also looks like a
 * pincode, but comes first. The name of a city stays as the customer has entered it.
 */
function readPincode(text: string): string {
  const pincode = text.match(/(?<!\d)\d{3}[\s-]?\d{3}(?!\d)/g)?.at(-1) ?? text;
  return /\p{L}/u.test(pincode) ? pincode : pincode.replace(/\D/g, '').slice(0, PINCODE_LENGTH);
}

/** Searches localities: by complete pincode in India, by name in a city of a GCC country. */
export function useLocalitySearch({ countryCode, subCity, initialPincode }: SearchedArea) {
  const isGCC = validateIsGCC(countryCode);
  const catalogue = useLocalitiesList();
  const [typed, setTyped] = useState(isGCCPincode(initialPincode) ? '' : initialPincode);

  const cityLocalities = useMemo(
    () => getGCCLocalities({ cityPincodeLocalitiesMap: catalogue, countryCode, city: subCity }),
    [catalogue, countryCode, subCity],
  );
  const pincode = isGCC ? getPincodeForGCC(countryCode) : Number(typed);
  // If two cities share the pincode, this is the first one. The selected locality is stored with this city, so the localities of the
  // other city aren't listed.
  const city = getCityFromPincode({ cityPincodeLocalitiesMap: catalogue, pincode });
  const isComplete = !isGCC && typed.length >= PINCODE_LENGTH;

  function findLocalities(): string[] {
    if (isGCC) return cityLocalities.filter((name) => name.toLowerCase().includes(typed.trim().toLowerCase()));
    return isComplete ? (catalogue[city]?.[pincode] ?? []) : [];
  }
  function getResult(localities: string[]): 'none' | 'listed' | 'wholePincode' | 'notServed' {
    if (localities.length) return localities[0] === ALL_LOCALITY ? 'wholePincode' : 'listed';
    return isComplete ? 'notServed' : 'none';
  }

  const localities = findLocalities();
  return {
    typed,
    type: (text: string) => setTyped(isGCC ? text : readPincode(text)),
    city,
    pincode: String(pincode),
    localities,
    result: getResult(localities),
  };
}
