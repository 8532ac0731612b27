import { CountryCodes } from '@/core/constants';
import { staticFile } from '@/core/static-files';
import { useCountryCode } from '@/state/app-init';

const REASONS = [
  'Totally Fresh, Totally Natural',
  'From Shore to Our Store to Your Door.',
  'Safety Certified.',
  'Choices Aplenty.',
  'An Efficient, Hygenic Process.',
  'Convenience, Delivered Fresh. ',
];

function usePicture(): (name: string) => string {
  const country = (useCountryCode() || CountryCodes.IN).toLowerCase();
  return (name) => staticFile(`images/mobile/why/${country}/${name}.jpg?v=4`);
}

export function useWhyScreenData(): { title: string; popupImage: string }[] {
  const picture = usePicture();
  return REASONS.map((title, index) => ({ title, popupImage: picture(`popup${index + 1}`) }));
}

export const useWhyBanner = (): string => usePicture()('why-main');
