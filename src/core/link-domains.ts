import { buildSettings } from '@/platform/build-settings';

/** Domains whose links open the app. */
export const linkDomains = { web: buildSettings.webDomain, shortLinks: buildSettings.shortLinkDomain };
