/** Membership plans; prices in rupees. */
export const plans = [
  { id: '9001', name: '3 months', price: 149, mrp: 299 },
  { id: '9002', name: '12 months', price: 449, mrp: 999 },
];
