import type { CountryCode } from '../world/places';

export type AddressData = { id: string; label: string; city: string; locality: string; flat: string; building: string };

export type CustomerData = {
  id: string;
  country: CountryCode;
  name: string;
  email: string;
  mobile: string;
  /** The first one is the default. */
  addresses: AddressData[];
  storeCredit: string;
  coins: string;
  favourites: string[];
  member?: true;
};

/** Whoever signs in with one of these numbers is that customer; any other number is new to the shop. */
export const customerData: CustomerData[] = [
  {
    id: '88123', country: 'IN', name: 'Asha Menon', email: 'asha@mail.test', mobile: '9876543210',
    addresses: [
      { id: '501', label: 'Home', city: 'Bengaluru', locality: 'Indiranagar', flat: '12', building: 'Lake View' },
      { id: '502', label: 'Work', city: 'Bengaluru', locality: 'Koramangala', flat: '3rd floor', building: 'Cedar Tech Park' },
      { id: '503', label: 'Amma', city: 'Chennai', locality: 'Adyar', flat: '4B', building: 'Banyan Court' },
    ],
    storeCredit: '250.50', coins: '100.50', favourites: ['1340', '1410'],
  },
  {
    id: '88130', country: 'IN', name: 'Joseph Thomas', email: 'joseph@mail.test', mobile: '9845012345',
    addresses: [{ id: '511', label: 'Home', city: 'Mumbai', locality: 'Bandra West', flat: '901', building: 'Sea Breeze' }],
    storeCredit: '0.00', coins: '40.00', favourites: [], member: true,
  },
  {
    id: '88201', country: 'AE', name: 'Omar Haddad', email: 'omar@mail.test', mobile: '501234567',
    addresses: [{ id: '601', label: 'Home', city: 'Dubai', locality: 'Al Barsha', flat: '1204', building: 'Palm Heights' }],
    storeCredit: '35.00', coins: '12.00', favourites: ['1221'],
  },
  {
    id: '88301', country: 'OM', name: 'Salma Al Balushi', email: '', mobile: '91234567',
    addresses: [{ id: '701', label: 'Home', city: 'Muscat', locality: 'Qurum', flat: '7', building: 'Villa 21' }],
    storeCredit: '0.00', coins: '5.00', favourites: [],
  },
];
