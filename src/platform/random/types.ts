/** Bytes from the system's cryptographic source, fit for passwords and keys. */
export type RandomBytes = (count: number) => Uint8Array;
