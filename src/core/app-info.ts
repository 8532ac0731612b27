import { StorageKeys } from './constants';
import { asServedCountry } from './records/place';
import { asFilledDigits, asFilledText, asRecord } from './records/readers';
import { getObjectFromStorage, saveObjectToStorage } from './storage';
import { generateRandomString } from './texts';

/** What the phone remembers of this installation and its place; it is the body of the init call. */
export interface AppInfo {
  country: string;
  city: string;
  /** Made once, names the installation to the servers. */
  appid: string;
  subcity: string;
  /** The push token that the server knows. */
  gcmid: string;
  express_store_id: string;
  pincode: string;
  locality: string;
  geoLat: string;
  geoLng: string;
}

const asAppInfo = asRecord<AppInfo>({
  country: asServedCountry,
  city: asFilledText,
  appid: asFilledText,
  subcity: asFilledText,
  gcmid: asFilledDigits,
  express_store_id: asFilledDigits,
  pincode: asFilledDigits,
  locality: asFilledText,
  geoLat: asFilledDigits,
  geoLng: asFilledDigits,
});

/** In the order in which the init call sends them. */
const NOTHING_KNOWN: AppInfo = {
  country: '',
  city: '',
  appid: '',
  subcity: '',
  gcmid: '',
  express_store_id: '',
  pincode: '',
  locality: '',
  geoLat: '',
  geoLng: '',
};

export function getAppInfo(): AppInfo | null {
  const stored = asAppInfo(getObjectFromStorage(StorageKeys.APP_INFO));
  return stored ? { ...NOTHING_KNOWN, ...stored } : null;
}

export const saveAppInfo = (appInfo: AppInfo): boolean => saveObjectToStorage(StorageKeys.APP_INFO, appInfo);

export function initAppInfo(): AppInfo {
  const stored = getAppInfo();
  if (stored?.appid) return stored;
  const appInfo = { ...NOTHING_KNOWN, ...stored, appid: generateRandomString(32) };
  saveAppInfo(appInfo);
  return appInfo;
}

export const getAppid = (): string => getAppInfo()?.appid || '';
export const getGcmId = (): string => getAppInfo()?.gcmid || '';

/** Lays fields over the stored record; without one nothing is stored. */
export function updateAppInfoItems(items: Partial<AppInfo>): boolean {
  const stored = getAppInfo();
  return stored ? saveAppInfo({ ...stored, ...items }) : false;
}
