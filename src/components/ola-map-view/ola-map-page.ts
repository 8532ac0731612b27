import { EnvConfig } from '@/core/env-config';

import template from '../../../assets/maps/ola-map.json';

const { OLA_MAPS_SCRIPT_URL: url, OLA_MAPS_SCRIPT_DIGEST: digest } = EnvConfig;

/** Inserts the URL of the Ola Maps script and its digest. The web view runs the script only if it matches the digest. */
const withScript = (page: string): string => page.replace('{{src}}', () => url).replace('{{integrity}}', () => digest);

export const olaMapPage = withScript(template);
export const olaPreloadPage = withScript(
  '<!doctype html><html><head><meta charset="utf-8"><script src="{{src}}" integrity="{{integrity}}" crossorigin="anonymous"></script></head></html>',
);
