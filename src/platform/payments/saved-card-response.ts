import type { GatewayRecord } from './types';

const ACCEPTED = ['AUTHORISED', 'CAPTURED', 'PURCHASED'];

/** Returns true if a payment with a saved card contains the data for a 3-D Secure check. */
export const requires3dSecure = (payment: GatewayRecord): boolean => typeof payment['3ds2'] === 'object' && payment['3ds2'] !== null;

/** Returns true if the bank has accepted the payment. */
export const isAccepted = ({ state }: GatewayRecord): boolean => ACCEPTED.includes(String(state));
