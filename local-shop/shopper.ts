/** A customer as the servers know one. The token opens the location calls, `utoken` the member prices. */
export type Customer = {
  id: string;
  name: string;
  email: string;
  mobile: string;
  token: string;
  utoken: string;
};

export type Shopper = {
  /** Absent for a guest. */
  customer?: Customer;
};

export function newShopper(): Shopper {
  return {};
}
