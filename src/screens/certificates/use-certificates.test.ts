import { getCertificatePage } from './use-certificates';

test.each([
  ['chicken.html', 'IN', 'chicken.html?source=app'],
  ['chicken.html', 'OM', 'chicken.html?source=app&_c=om'],
  ['groceries.html?_c=ae', 'AE', 'groceries.html?_c=ae&source=app&_c=ae'],
])('builds the URL of the certificate page %s for %s', (page, country, address) => expect(getCertificatePage(page, country)).toBe(address));
