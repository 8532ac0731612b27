import { toDate } from '../date-time';
import { samplePredictions } from '../game';
import type { CountryCode } from '../world/places';

export type AddressData = {
  id: string;
  label: string;
  city: string;
  locality: string;
  flat: string;
  building: string;
  /** Address fields that the customer has entered or marked on the map. `addressRecord()` adds the others. */
  enteredFields?: Record<string, string>;
};

/** The wallets of a customer: store credit (OrvaneCash) and coins (Kelcoins). */
export type WalletType = 'storecredit' | 'kelmerit';
export type Transaction = {
  wallet: WalletType;
  /** The country of the currency. By default, the customer's own country. */
  country?: CountryCode;
  at: number;
  /** Negative for a deduction, such as a payment for an order. */
  amount: number;
  comment: string;
};

/** Dates have the format "2026-12-22". The membership includes the last day. */
export type Membership = { plan: string; start: string; end: string; saved: { delivery: number; cashback: number } };

export type SavedCard = { card_id: string; scheme: string; card_no: string; expiry: string };

export type CustomerData = {
  id: string;
  country: CountryCode;
  name: string;
  email: string;
  mobile: string;
  /** The first address is the default. */
  addresses: AddressData[];
  /** Oldest first. Balances are calculated from this list. */
  transactions: Transaction[];
  favourites: string[];
  membership?: Membership;
  savedCards: SavedCard[];
  /** Predictions in the game. After the match, `coins` is the number of Kelcoins won, or negative if the customer lost some. */
  predictions: { match: number; option: 1 | 2; coins?: number }[];
  /** Friends who have signed up with this customer's invitation. */
  invitedFriends: { name: string; status: string }[];
  /** Answers to the surveys after an order: `language`, `homeTown` and `referralSource`. Empty until the customer answers. */
  language: string;
  homeTown: string;
  referralSource: string;
  wantsNewsletter: boolean;
};

const DAY = 86_400_000;
const daysAgo = (days: number) => Date.now() - days * DAY;
const day = (fromToday: number) => toDate(daysAgo(-fromToday));

/** Default values for a customer who has just signed up. */
export const newCustomer = { addresses: [], transactions: [], favourites: [], savedCards: [], predictions: [], invitedFriends: [], language: '', homeTown: '', referralSource: '', wantsNewsletter: false };

/** Sample customers. Any other phone number belongs to a new customer. */
export const customerData: CustomerData[] = [
  {
    ...newCustomer,
    id: '88123', country: 'IN', name: 'Asha Menon', email: 'asha@mail.test', mobile: '9876543210',
    addresses: [
      { id: '501', label: 'Home', city: 'Bengaluru', locality: 'Indiranagar', flat: '12', building: 'Lake View' },
      { id: '502', label: 'Work', city: 'Bengaluru', locality: 'Koramangala', flat: '3rd floor', building: 'Cedar Tech Park' },
      { id: '503', label: 'Amma', city: 'Chennai', locality: 'Adyar', flat: '4B', building: 'Banyan Court' },
      // This address is too far away for immediate delivery.
      { id: '504', label: 'Parents', city: 'Bengaluru', locality: 'Yelahanka', flat: '7', building: 'Mango Grove' },
    ],
    transactions: [
      { wallet: 'storecredit', at: daysAgo(40), amount: 300, comment: 'Refund for order #100006912' },
      { wallet: 'kelmerit', at: daysAgo(34), amount: 100, comment: 'Referral bonus for inviting Ravi' },
      { wallet: 'storecredit', at: daysAgo(12), amount: -49.5, comment: 'Used on order #100006950' },
      { wallet: 'kelmerit', at: daysAgo(12), amount: -89.5, comment: 'Used on order #100006950' },
      { wallet: 'kelmerit', at: daysAgo(1), amount: 90, comment: 'Predictions: 2 correct, 1 wrong' },
    ],
    favourites: ['1340', '1410'],
    predictions: samplePredictions(),
    invitedFriends: [{ name: 'Ravi', status: 'ordered' }],
    language: 'English', homeTown: 'Bengaluru',
  },
  {
    ...newCustomer,
    id: '88130', country: 'IN', name: 'Joseph Thomas', email: 'joseph@mail.test', mobile: '9845012345',
    addresses: [{ id: '511', label: 'Home', city: 'Mumbai', locality: 'Bandra West', flat: '901', building: 'Sea Breeze' }],
    transactions: [
      { wallet: 'kelmerit', at: daysAgo(20), amount: 40, comment: 'Predictions: 1 correct, 1 wrong' },
      { wallet: 'storecredit', at: daysAgo(20), amount: 140, comment: 'Cashback for order #100006931' },
      { wallet: 'storecredit', at: daysAgo(10), amount: -140, comment: 'Used on order #100006944' },
    ],
    membership: { plan: '9001', start: day(-86), end: day(5), saved: { delivery: 280, cashback: 140 } },
    language: 'Hindi', homeTown: 'Mumbai', referralSource: 'friend', wantsNewsletter: true,
  },
  {
    ...newCustomer,
    id: '88142', country: 'IN', name: 'Priya Raman', email: 'priya@mail.test', mobile: '9840011223',
    // An address without a map pin, as if it had been saved before map pins existed.
    addresses: [{ id: '521', label: 'Home', city: 'Chennai', locality: 'Besant Nagar', flat: '2A', building: 'Marina Flats', enteredFields: { geo_lat: '', geo_lng: '' } }],
    // This membership ended last week, so the app offers the plan again.
    membership: { plan: '9001', start: day(-98), end: day(-7), saved: { delivery: 200, cashback: 110 } },
    language: 'Tamil', homeTown: 'Chennai',
  },
  {
    ...newCustomer,
    id: '88201', country: 'AE', name: 'Omar Haddad', email: 'omar@mail.test', mobile: '501234567',
    addresses: [{ id: '601', label: 'Home', city: 'Dubai', locality: 'Al Barsha', flat: '1204', building: 'Palm Heights' }],
    transactions: [
      { wallet: 'storecredit', at: daysAgo(30), amount: 35, comment: 'Refund for order #100006920' },
      { wallet: 'kelmerit', at: daysAgo(9), amount: 10, comment: 'Referral bonus for inviting Khalid' },
    ],
    favourites: ['1221'],
    savedCards: [
      { card_id: '9', scheme: 'VISA', card_no: '4111 **** **** 1111', expiry: '09/29' },
      { card_id: '12', scheme: 'MASTERCARD', card_no: '5100 **** **** 0008', expiry: '02/28' },
    ],
  },
  {
    ...newCustomer,
    id: '88301', country: 'OM', name: 'Salma Al Balushi', email: '', mobile: '91234567',
    addresses: [{ id: '701', label: 'Home', city: 'Muscat', locality: 'Qurum', flat: '7', building: 'Villa 21' }],
    transactions: [{ wallet: 'kelmerit', at: daysAgo(15), amount: 1, comment: 'Referral bonus for inviting Aisha' }],
    savedCards: [{ card_id: '15', scheme: 'VISA', card_no: '4000 **** **** 0002', expiry: '11/28' }],
  },
];
