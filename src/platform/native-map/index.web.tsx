import type { NativeMapView } from './types';

export const NativeMap: NativeMapView = undefined;
