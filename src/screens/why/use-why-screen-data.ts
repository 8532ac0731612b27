/*
 * Supplies the titles and image addresses for the reasons screen. Both exported hooks build their
 * addresses through one helper, so the banner and the popup images follow the customer's country
 * together.
 */
import { CountryCodes } from '@/core/constants';
import { staticFile } from '@/core/static-files';
import { useCountryCode } from '@/state/app-init';

/**
 * The order matters: the first title gets the image `popup1`, the sixth `popup6`. The screen also
 * uses the titles as list keys, so they must differ.
 */
const REASONS = [
  'Totally Fresh, Totally Natural',
  'From Shore to Our Store to Your Door.',
  'Safety Certified.',
  'Choices Aplenty.',
  'An Efficient, Hygenic Process.',
  'Convenience, Delivered Fresh. ',
];

function useGetImageUrl(): (name: string) => string {
  const country = (useCountryCode() || CountryCodes.IN).toLowerCase();
  return (name) => staticFile(`images/mobile/why/${country}/${name}.jpg?v=4`);
}

export function useWhyScreenData(): { title: string; popupImage: string }[] {
  const getImageUrl = useGetImageUrl();
  return REASONS.map((title, index) => ({ title, popupImage: getImageUrl(`popup${index + 1}`) }));
}

export const useWhyBanner = (): string => useGetImageUrl()('why-main');
