import { CurrencyCodes, validateIsGCC } from './constants';
import type { InAppUpdateConfig } from './records/app-init';
import type { CustomerInfo } from './records/customer';
import type { Id } from './records/server-values';
import { ClarityTracking } from './session-recording';

const MEMBER_ID_LIFETIME_MS = 2 * 60 * 60_000;

/** The app's context in memory: the customer's location and account, and flags that unrelated screens share. Empty at each launch. */
export class AppData {
  private static instance: AppData | undefined;

  storeId: Id = '';
  country = '';
  city = '';
  locality = '';
  pincode = '';
  subcity = '';
  currencyCode: string | undefined = CurrencyCodes.DEFAULT;
  user: CustomerInfo | null | undefined;
  locationChangedOnCheckout = false;
  /** "First-time user": set while the customer has no serviceable delivery location, and reset after the next app-init response. */
  isFtuUser = false;
  /** IDs of the addresses for which the checkout has already shown the map. */
  mapShownAddress = new Set<Id>();
  isPartyPopperShownOnce = false;
  /** True if express delivery ("vosk") is available at the address of the checkout. */
  isVoskServiceAvailable = false;
  /** The delivery time of the fastest express store in minutes, for purchase events. */
  smallestSlotWindow = '';
  isCountrySwitchInProgress = false;
  /** True from the start of a checkout until the home screen opens again. */
  initiatedCheckout = false;
  /** True if an app update was downloaded during a checkout. The app offers to install it afterwards. */
  completedAppDownload = false;
  /** True if the app uses delivery times for the exact position of the address. */
  isDynamicETAExpEnabled = false;
  inAppUpdateConfig: InAppUpdateConfig = {};
  /** The member ID that a partner's link has passed to the app, and when. */
  redOzazidTokenData: { token?: string; timestamp?: string } = {};
  isAddressFetchedDuringOnboarding = false;
  tarvikAuthToken = '';
  /** ID of the order whose payment was last started with Juspay. The app sends it with the log events of the Juspay SDK. */
  orderId: Id = '';

  constructor() {
    if (AppData.instance) throw new Error('App data instance can only  created once');
    AppData.instance = this;
  }

  setStoreId(storeId: Id | undefined): void {
    this.storeId = storeId ?? '';
  }
  getStoreId(): Id {
    return this.storeId;
  }

  setCountry(country: string | null | undefined): void {
    this.country = country ?? '';
    this.currencyCode = country ? (CurrencyCodes as Record<string, string | undefined>)[country] : CurrencyCodes.DEFAULT;
  }
  getCountry(): string {
    return this.country;
  }
  getCurrencyCode(): string | undefined {
    return this.currencyCode;
  }

  setCity(city: string): void {
    this.city = city;
  }
  /** Returns the selected city. In GCC countries, it is stored as `subcity`. */
  getCity(): string {
    return validateIsGCC(this.country) ? this.subcity : this.city;
  }
  setLocality(locality: string): void {
    this.locality = locality;
  }
  getLocality(): string {
    return this.locality;
  }
  setPincode(pincode: string): void {
    this.pincode = pincode;
  }
  getPincode(): string {
    return this.pincode;
  }
  setSubcity(subcity: string): void {
    this.subcity = subcity;
  }

  setUserInfo(user: CustomerInfo | null | undefined): void {
    this.user = user;
    if (user?.id) ClarityTracking.setCustomUserId(user.id);
  }
  getUserInfo(): CustomerInfo | null | undefined {
    return this.user;
  }

  /** Returns true if a checkout may have changed the delivery location, and the app hasn't loaded the stores of that location yet. */
  isLocationChangedOnCheckout(): boolean {
    return this.locationChangedOnCheckout;
  }
  setLocationChangedOnCheckout(): void {
    this.locationChangedOnCheckout = true;
  }
  resetLocationChangedOnCheckout(): void {
    this.locationChangedOnCheckout = false;
  }

  isFtuFlow(): boolean {
    return this.isFtuUser;
  }
  setIsFtuFlow(): void {
    this.isFtuUser = true;
  }
  resetIsFtuFlow(): void {
    this.isFtuUser = false;
  }

  setAddressIdForRecentlyShownMap(id: Id | null | undefined): void {
    if (id) this.mapShownAddress.add(id);
  }
  checkAddressIdForRecentlyShownMap(id: Id): boolean {
    return this.mapShownAddress.has(id);
  }

  setIsPartyPopperShownOnce(value: boolean): void {
    this.isPartyPopperShownOnce = value;
  }
  getIsPartyPopperShownOnce(): boolean {
    return this.isPartyPopperShownOnce;
  }

  setIsVoskServiceAvailable(value: boolean): void {
    this.isVoskServiceAvailable = value;
  }
  getIsVoskServiceAvailable(): boolean {
    return this.isVoskServiceAvailable;
  }

  setSmallestSlotWindow(value: string): void {
    this.smallestSlotWindow = value;
  }
  getSmallestSlotWindow(): string {
    return this.smallestSlotWindow;
  }

  setIsCountrySwitchInProgress(value: boolean): void {
    this.isCountrySwitchInProgress = value;
  }
  getIsCountrySwitchInProgress(): boolean {
    return this.isCountrySwitchInProgress;
  }

  setIsDynamicETAExpEnabled(value: boolean): void {
    this.isDynamicETAExpEnabled = value;
  }
  getIsDynamicETAExpEnabled(): boolean {
    return this.isDynamicETAExpEnabled;
  }

  setInitiatedCheckout(value: boolean): void {
    this.initiatedCheckout = value;
  }
  isInitiatedCheckout(): boolean {
    return this.initiatedCheckout;
  }

  setCompletedAppDownload(value: boolean): void {
    this.completedAppDownload = value;
  }
  isCompletedAppDownload(): boolean {
    return this.completedAppDownload;
  }

  setInAppUpdateConfig(value: InAppUpdateConfig): void {
    this.inAppUpdateConfig = value;
  }
  getInAppUpdateConfig(): InAppUpdateConfig {
    return this.inAppUpdateConfig;
  }

  setTarvikAuthToken(value: string): void {
    this.tarvikAuthToken = value;
  }
  getTarvikAuthToken(): string {
    return this.tarvikAuthToken;
  }

  setIsAddressFetchedDuringOnboarding(): void {
    this.isAddressFetchedDuringOnboarding = true;
  }
  getIsAddressFetchedDuringOnboarding(): boolean {
    return this.isAddressFetchedDuringOnboarding;
  }

  setOderId(orderId: Id): void {
    this.orderId = orderId;
  }
  getOrderid(): Id {
    return this.orderId || '';
  }

  /** Stores the partner's member ID, which expires after two hours. An empty value deletes it. */
  setRedOzazidMemberId(token: string | null | undefined): void {
    if (token) this.redOzazidTokenData = { token, timestamp: new Date().toISOString() };
    else this.clearRedOzazidToken();
  }
  getRedOzazidMemberId(): string | undefined {
    const { token, timestamp } = this.redOzazidTokenData;
    if (token && timestamp && Date.now() - Date.parse(timestamp) < MEMBER_ID_LIFETIME_MS) return token;
    this.clearRedOzazidToken();
    return undefined;
  }
  clearRedOzazidToken(): void {
    this.redOzazidTokenData = {};
  }
}

export const appData = new AppData();
