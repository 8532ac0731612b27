import { StorageKeys } from './constants';
import { asServedCountry } from './records/location';
import { asStringifiedOrEmpty, asTextOrEmpty, asRecord } from './records/readers';
import { getObjectFromStorage, saveObjectToStorage } from './storage';
import { generateRandomString } from './texts';

/** Data of this installation, such as its ID and delivery location. Stored on the device and sent with the app-init request. */
export interface AppInfo {
  country: string;
  city: string;
  /** A random ID that identifies the installation to the servers. */
  appid: string;
  subcity: string;
  /** The push token that was last sent to the server. */
  gcmid: string;
  express_store_id: string;
  pincode: string;
  locality: string;
  geoLat: string;
  geoLng: string;
}

const asAppInfo = asRecord<AppInfo>({
  country: asServedCountry,
  city: asTextOrEmpty,
  appid: asTextOrEmpty,
  subcity: asTextOrEmpty,
  gcmid: asStringifiedOrEmpty,
  express_store_id: asStringifiedOrEmpty,
  pincode: asStringifiedOrEmpty,
  locality: asTextOrEmpty,
  geoLat: asStringifiedOrEmpty,
  geoLng: asStringifiedOrEmpty,
});

/** The server expects the fields in this order. */
const EMPTY_APP_INFO: AppInfo = {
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
  return stored ? { ...EMPTY_APP_INFO, ...stored } : null;
}

export const saveAppInfo = (appInfo: AppInfo): boolean => saveObjectToStorage(StorageKeys.APP_INFO, appInfo);

/** Returns the stored data. At the first launch, creates it with a new installation ID. */
export function initAppInfo(): AppInfo {
  const stored = getAppInfo();
  if (stored?.appid) return stored;
  const appInfo = { ...EMPTY_APP_INFO, ...stored, appid: generateRandomString(32) };
  saveAppInfo(appInfo);
  return appInfo;
}

export const getAppid = (): string => getAppInfo()?.appid || '';
export const getGcmId = (): string => getAppInfo()?.gcmid || '';

/** Updates some fields of the stored data. Returns false if nothing is stored yet, or if the data can't be saved. */
export function updateAppInfoItems(items: Partial<AppInfo>): boolean {
  const stored = getAppInfo();
  return stored ? saveAppInfo({ ...stored, ...items }) : false;
}
