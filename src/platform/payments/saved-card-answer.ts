import type { GatewayRecord } from './types';

const ACCEPTED = ['AUTHORISED', 'CAPTURED', 'PURCHASED'];

/** Whether the bank has a question for the owner of a saved card. */
export const asksOwner = (payment: GatewayRecord): boolean => typeof payment['3ds2'] === 'object' && payment['3ds2'] !== null;

/** Whether the bank has taken the money without one. */
export const isAccepted = ({ state }: GatewayRecord): boolean => ACCEPTED.includes(String(state));
