import type { DimensionValue } from 'react-native';

import { CountryCodes } from '@/core/constants';
import { staticFile } from '@/core/static-files';
import { getWebsitePageUrl } from '@/core/url-params';
import { useCountryCode } from '@/state/app-init';

interface Certificate {
  /** Screen reader label for the image. */
  name: string;
  image: string;
  openLinkOnPress: string;
  /** Icon width relative to the grid cell: `smallWidth` in the UAE (two columns), `largeWidth` elsewhere (one column). */
  largeWidth: DimensionValue;
  smallWidth: DimensionValue;
}

const certificate = (name: string, icon: string, page: string, largeWidth: DimensionValue, smallWidth: DimensionValue): Certificate => ({
  name,
  image: staticFile(`images/${icon}`),
  openLinkOnPress: staticFile(page),
  largeWidth,
  smallWidth,
});

const EVERYWHERE = [
  certificate('Chicken', 'certificate/certificate-icon-chicken-1.png', 'antibioticfree/chicken.html', '60%', '109%'),
  certificate('Fish', 'certificate/certificate-icon-fish-1.png', 'antibioticfree/fish.html', '52%', '90%'),
  certificate('Meat', 'certificate/certificate-icon-goat-1.png', 'antibioticfree/meat.html', '50%', '90%'),
];
const IN_UAE = [
  ...EVERYWHERE,
  certificate('Marinated', 'certificate/certificate-icon-marinated-1.png', 'antibioticfree/marinated.html', 0, '85%'),
  certificate('Halal', 'certificate/certificate-icon-halal.png', 'halal/ae/index.html', 0, '85%'),
  certificate('Groceries', 'icons/category-icons/grocery-icon.png', 'antibioticfree/groceries.html?_c=ae', 0, '85%'),
];

export function useCertificatesAssetsAndStyles(): { bgImage: string; certificates: Certificate[] } {
  const isUAE = useCountryCode() === CountryCodes.AE;
  return {
    bgImage: staticFile(`images/certificate/certificate-page-container-mobile-${isUAE ? 'uae-1.jpg?' : '2021.jpg'}`),
    certificates: isUAE ? IN_UAE : EVERYWHERE,
  };
}

/** Returns the URL of a certificate page, with the app as the `source` parameter and, outside India, the country. */
export const getCertificatePage = (address: string, countryCode: string): string =>
  getWebsitePageUrl(address, countryCode, { source: 'app' });
