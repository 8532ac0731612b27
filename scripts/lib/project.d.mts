export const ROOT: string;
export function findBrowser(): string | undefined;
export function startShop(): Promise<{ origin: string; stop: () => void }>;
