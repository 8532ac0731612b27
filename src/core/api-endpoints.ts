import { EnvConfig } from './env-config';
import type { Id } from './records/server-values';
import { encodeText } from './texts';

/** Encodes a value as a single path segment, so that it can't change the rest of the URL. */
export function encodePathSegment(value: unknown): string {
  const text = String(value ?? '');
  if (text === '.' || text === '..') return '';
  return encodeText(text).replace(/%(3A|40|24|26|2B|2C|3B|3D)/g, decodeURIComponent);
}

interface BaseUrls {
  websiteUrl: string;
  apiUrl: string;
  tarvikUrl: string;
}

/** The URLs of our servers. The app-init response can replace the URL of the website. */
export class ApiEndpoints {
  private websiteUrl: string;
  private readonly apiUrl: string;
  private readonly tarvikUrl: string;

  constructor({ websiteUrl, apiUrl, tarvikUrl }: BaseUrls) {
    this.websiteUrl = websiteUrl;
    this.apiUrl = apiUrl;
    this.tarvikUrl = tarvikUrl;
  }

  setWebsiteUrl(url: string): void {
    this.websiteUrl = url;
  }

  getWebsiteUrl = () => this.websiteUrl;
  getTarvikUrl = () => this.tarvikUrl;
  getApiUrl = () => this.apiUrl;
  getBaseUrl = () => `${this.websiteUrl}xmlconnect`;
  getCustomerUrl = () => `${this.getBaseUrl()}/customer`;
  getLoginUrl = () => `${this.getBaseUrl()}/customer/login`;
  getCartUrl = () => `${this.getBaseUrl()}/cart`;
  getCatalogUrl = () => `${this.apiUrl}catalog`;
  getProductUrl = () => `${this.getBaseUrl()}/product`;
  getReferralUrl = () => `${this.getBaseUrl()}/referral`;
  getCheckoutUrl = () => `${this.getBaseUrl()}/checkout`;
  getContactsUrl = () => `${this.getBaseUrl()}/contacts`;
  getUtilsUrl = () => `${this.getBaseUrl()}/utils`;
  getProductSearchUrl = (storeId: Id) => `${this.apiUrl}api/search/${encodePathSegment(storeId)}/products`;
  getProductSearchUrlV2 = (storeId: Id) => `${this.apiUrl}api/searchV2/${encodePathSegment(storeId)}/products`;
  getPushNotificationUrl = ({ appId, gcmid }: { appId: string; gcmid: string }) =>
    `${this.getBaseUrl()}/pushNotification/subscribe/appid/${encodePathSegment(appId)}/gcmid/${encodePathSegment(gcmid)}`;
  getOtpLoginUrl = () => `${this.getBaseUrl()}/otplogin`;
  getSubscriptionUrl = () => `${this.getBaseUrl()}/subscription`;
  getPredictionUrl = () => `${this.getBaseUrl()}/prediction`;
  getRazorpayUrl = () => `${this.websiteUrl}razorpay`;
  getIssueUploadImageUrl = (customerId: Id, orderId: Id) =>
    `${this.apiUrl}customers/${encodePathSegment(customerId)}/orders/${encodePathSegment(orderId)}/document/generate-signed-url`;
  getMapMyIndiaUrl = () => `${this.apiUrl}3rd-party/mmi/reverse-geocode`;
  getRiderLocationUrl = (customerId: Id, orderId: Id) =>
    `${this.tarvikUrl}customers/${encodePathSegment(customerId)}/order-tracking/${encodePathSegment(orderId)}/location`;
  getCreditTransactions = () => `${this.getBaseUrl()}/customer/getCreditTransactions/type`;
  getOutOfStockSubscription = () => `${this.websiteUrl}outofstocksubscription`;
  getJuspaySuccessUrl = () => `${this.websiteUrl}juspay`;
  getRazorpaySuccessUrl = () => `${this.websiteUrl}razorpay`;
  getCheckoutSdkSuccessUrl = () => `${this.websiteUrl}checkoutcom`;
  getActiveSubscriptions = () => `${this.getBaseUrl()}/customer/getActiveSubscriptions/subscription_type`;
  getRecipeUrl = () => `${this.getBaseUrl()}/recipe`;
  getSearchAutoCompleteUrl = () => `${this.tarvikUrl}customers/location/autocomplete`;
  getReverseGeoCodeUrl = () => `${this.tarvikUrl}customers/location/reverse-geocode`;
  getNearestAddressUrl = () => `${this.tarvikUrl}customers/location/nearest-address`;
  getCentroidUrl = () => `${this.tarvikUrl}customers/location/centroid`;
  getValidateLocationUrl = () => `${this.tarvikUrl}customers/location/validate`;
  getServiceableAddressUrl = () => `${this.tarvikUrl}customers/location/serviceable-addresses`;
  getLocationDetailsUrl = () => `${this.tarvikUrl}customers/location/details`;
  getValidateGeolocationLocationUrl = () => `${this.tarvikUrl}customers/location/geolocation-validation`;
  getShippingLocationUrl = ({ customerId }: { customerId: Id }) =>
    `${this.tarvikUrl}customers/${encodePathSegment(customerId)}/shipping-location/validate`;
  getTarvikEventsUrl = () => `${this.tarvikUrl}customer-app/events`;
  getEventsUrl = () => `${this.getBaseUrl()}/events`;
}

export const apiEndpoints = new ApiEndpoints({
  websiteUrl: EnvConfig.WEBSITE_URL,
  apiUrl: EnvConfig.API_URL,
  tarvikUrl: EnvConfig.TARVIK_URL,
});
