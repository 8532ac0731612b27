import { getCertificatePage } from './use-certificates';

test.each([
  ['chicken.html', 'IN', 'chicken.html?source=app'],
  ['chicken.html', 'OM', 'chicken.html?source=app&_c=om'],
  ['groceries.html?_c=ae', 'AE', 'groceries.html?_c=ae&source=app&_c=ae'],
])('%s in %s', (page, country, address) => expect(getCertificatePage(page, country)).toBe(address));
