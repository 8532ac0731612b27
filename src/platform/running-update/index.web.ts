import type { GetRunningUpdate } from './types';

export const getRunningUpdate: GetRunningUpdate = async () => null;
