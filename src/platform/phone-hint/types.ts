/**
 * Lets the shopper pick one of the phone's own numbers, in international form. It fails, or never answers, when
 * nothing is picked. Absent where the system has no such picker.
 */
export type PickPhoneNumber = (() => Promise<string>) | undefined;
