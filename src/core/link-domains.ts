import { buildSettings } from '@/platform/build-settings';

/** Whose links open the app. */
export const linkDomains = { web: buildSettings.webDomain, shortLinks: buildSettings.shortLinkDomain };
