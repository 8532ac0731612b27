// Empty, because only the web build loads React early (see index.web.ts). The code of native apps is compiled at build time.
export {};
