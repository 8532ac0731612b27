/** Returns cryptographically secure random bytes, suitable for passwords and keys. */
export type RandomBytes = (count: number) => Uint8Array;
