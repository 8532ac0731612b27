/** Phone numbers of the mock server's sample customers. Their data is in `local-shop/data/customers.ts`. */
export const ASHA = '9876543210';
/** Joseph lives in Mumbai, and is a member whose plan expires in a few days. */
export const JOSEPH = '9845012345';
/** Priya's only address has no map pin. */
export const PRIYA = '9840011223';
/** Nila has just signed up, and has no saved address. The mock server signs her in as "new", not by a phone number. */
export const NILA = 'new';
export const OMAR = '501234567';
export const SALMA = '91234567';

export const CUSTOMERS = { IN: ASHA, AE: OMAR, OM: SALMA };
