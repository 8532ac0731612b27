import { buildSettings } from '@/platform/build-settings';

/** The domains whose links open the app: the website, and the service for short links. */
export const linkDomains = { web: buildSettings.webDomain, shortLinks: buildSettings.shortLinkDomain };
