import { customerOf } from './customer-record';
import { deleteReasons, privacy } from './data/account-texts';
import { activeMembership } from './membership';
import { priceText, sumOf } from './money';
import { ErrorResponse, formOf, InvalidRequest, parseStringList, queryOf } from './requests';
import { originOf, sessionOf, type ShopApp } from './session';
import { signOut } from './sign-in';
import { balanceOf, transactionRecords } from './wallet';

const OK = { status: 'success' };

function walletRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/getCreditInfo', (c) => {
    queryOf(c, ['no_app_code=true']);
    const customer = customerOf(c);
    return c.json({
      status: 'success',
      storecredit: {
        balance: balanceOf(customer, 'storecredit', sessionOf(c).country).toFixed(2),
        label: 'OrvaneCash',
        tnc: 'Valid for 180 days on all products.',
      },
      kelmerit: {
        balance: balanceOf(customer, 'kelmerit').toFixed(2),
        label: 'Kelcoin',
        tnc: `Each Kelcoin takes ${priceText(sessionOf(c).country, 1)} off your order.`,
      },
    });
  });

  app.get('/xmlconnect/customer/getCreditTransactions/type/:type', (c) => {
    queryOf(c, ['no_app_code=true']);
    const type = c.req.param('type');
    if (type !== 'storecredit' && type !== 'kelmerit') throw new InvalidRequest(`unknown wallet "${type}"`);
    return c.json({
      transactions: transactionRecords(customerOf(c), type, sessionOf(c).country),
      faq_url: `${originOf(c)}/wallet-faq.html`,
    });
  });

  app.get('/xmlconnect/customer/getSavedCards', (c) => c.json({ status: 'success', data: customerOf(c).savedCards }));

  app.post('/xmlconnect/customer/deleteSavedCard', async (c) => {
    const { card_id: id } = await formOf(c, ['card_id']);
    const customer = customerOf(c);
    if (!customer.savedCards.some((card) => card.card_id === id)) throw new ErrorResponse('This card is no longer saved');
    customer.savedCards = customer.savedCards.filter((card) => card.card_id !== id);
    return c.json(OK);
  });

  app.get('/xmlconnect/customer/getActiveSubscriptions/subscription_type/freeshipping', (c) => {
    queryOf(c, ['no_app_code=true']);
    const membership = activeMembership(customerOf(c));
    if (!membership) return c.json({ subscriptions: [] });
    const { start, end, saved } = membership;
    return c.json({
      subscriptions: [{ subscription_type: 'freeshipping', start_at: start, end_at: end, savings: sumOf(Object.values(saved)) }],
    });
  });
}

function preferenceRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/fetchFavoriteProducts', (c) => c.json({ data: customerOf(c).favourites }));

  app.post('/xmlconnect/customer/saveFavoriteProducts', async (c) => {
    const { product_ids: ids } = await formOf(c, ['product_ids']);
    customerOf(c).favourites = parseStringList(ids);
    return c.json(OK);
  });

  app.post('/xmlconnect/customer/sms', async (c) => {
    queryOf(c, ['no_app_code=true']);
    customerOf(c).wantsSms = (await formOf(c, ['is_subscribed=0|1'])).is_subscribed === '1';
    return c.json({ status: 'success', message: 'Your preference has been saved' });
  });

  app.post('/xmlconnect/customer/setNativeInfo', async (c) => {
    const { language, place } = await formOf(c, ['language', 'place']);
    Object.assign(customerOf(c), { language, homeTown: place });
    return c.json(OK);
  });

  app.post('/xmlconnect/customer/setReferralSource', async (c) => {
    customerOf(c).referralSource = (await formOf(c, ['referral_source'])).referral_source;
    return c.json(OK);
  });

  app.post('/xmlconnect/customer/subscribeToNewsletter', async (c) => {
    const { email } = await formOf(c, ['email']);
    if (!/^\S+@\S+\.\S+$/.test(email)) throw new ErrorResponse('Please enter a valid email address');
    customerOf(c).wantsNewsletter = true;
    return c.json({ status: 'success', text: 'Thank you for subscribing' });
  });
}

function deletionRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/accountPrivacyConfig', (c) => {
    customerOf(c);
    return c.json({ privacy_policy: privacy, delete_reasons: deleteReasons });
  });

  app.post('/xmlconnect/customer/initiateDeletion', async (c) => {
    const { feedback, reasonId } = await formOf(c, ['feedback', 'reasonId']);
    customerOf(c);
    const reason = deleteReasons.find(({ id }) => String(id) === reasonId);
    if (!reason) throw new InvalidRequest(`unknown reason "${reasonId}"`);
    if (reason.reason === 'Other' && !feedback) throw new ErrorResponse('Please tell us why');
    signOut(c);
    return c.json({ status: 'success', text: 'Your account will be deleted within 30 days. To keep it, log in again before then.' });
  });
}

export function customerRoutes(app: ShopApp) {
  walletRoutes(app);
  preferenceRoutes(app);
  deletionRoutes(app);

  // The app also sends this request for guests, who get an empty list.
  app.get('/xmlconnect/referral/referralList/', (c) => c.json(sessionOf(c).customer?.invitedFriends ?? []));
}
