/*
 * Serves the contact details and legal texts as JSON through GET routes. Each handler passes its
 * parameter names to `queryOf` before it builds the answer. The contact details and sellers depend
 * on the location in the session, whereas the terms, FAQ and privacy policy are the same for every
 * session.
 */
import { faqs, privacy, sellers, terms } from './data/account-texts';
import { cityOf, countryOf } from './delivery-location';
import { queryOf } from './requests';
import { retailStoresOf } from './retail-stores';
import { sessionOf, type ShopApp } from './session';

/** The contact details, terms, FAQ, privacy policy and sellers. */
export function informationRoutes(app: ShopApp) {
  app.get('/xmlconnect/utils/store', (c) => {
    queryOf(c, ['city']);
    const session = sessionOf(c);
    const { phoneCode } = countryOf(session.country);
    const addresses = retailStoresOf(cityOf(session)).map(({ address }) => address);
    // `slice(1)` drops the leading plus sign, which `phone` adds again below: "+91" gives
    // "918012345678" here and "+918012345678" there.
    const whatsapp = `${phoneCode.slice(1)}8012345678`;
    return c.json({
      data: { phone: `+${whatsapp}`, email: 'care@kelvaro.test', whatsapp, marketed_by: `Kelvaro Foods, ${addresses[0]}`, addresses },
    });
  });

  app.get('/xmlconnect/utils/getTerms', (c) => {
    queryOf(c, ['store_id'], ['type=klv']);
    return c.json({ terms });
  });
  const pages = { getFAQ: { faq: faqs }, getPrivacy: { data: privacy } };
  for (const [name, content] of Object.entries(pages)) {
    app.get(`/xmlconnect/utils/${name}`, (c) => {
      queryOf(c, ['store_id']);
      return c.json(content);
    });
  }

  app.get('/xmlconnect/utils/getSellers', (c) => {
    queryOf(c, ['store_id']);
    return c.json({ data: sellers[sessionOf(c).country] });
  });
}
