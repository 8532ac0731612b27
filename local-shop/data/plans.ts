/** Membership plans, with prices in rupees. */
export const plans = [
  { id: '9001', name: '3 months', months: 3, price: 149, mrp: 299 },
  { id: '9002', name: '12 months', months: 12, price: 449, mrp: 999 },
];
