/**
 * Shows the system's picker for the device's own phone numbers, and returns the selected one in international format.
 * Rejects if the picker can't open, and never settles if the customer closes it. Undefined where the system has no such picker.
 */
export type PickPhoneNumber = (() => Promise<string>) | undefined;
