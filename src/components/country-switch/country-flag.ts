import { CountryCodes } from '@/core/constants';

import india from '../../../assets/png/india.png';
import oman from '../../../assets/png/oman.png';
import uae from '../../../assets/png/uae.png';

export function getCountryFlag(code: string) {
  if (code === CountryCodes.AE) return uae;
  return code === CountryCodes.OM ? oman : india;
}
