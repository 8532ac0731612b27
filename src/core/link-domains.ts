import { buildSettings } from '@/platform/build-settings';

/** Links to a subdomain of `web`, such as `www`, or to `shortLinks` open the app. */
export const linkDomains = { web: buildSettings.webDomain, shortLinks: buildSettings.shortLinkDomain };
