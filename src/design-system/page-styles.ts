// Empty, because native apps don't use CSS. The web build uses page-styles.web.ts instead of this file.
export {};
