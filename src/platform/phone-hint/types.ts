/**
 * Shows the system's picker for the device's own phone numbers, and returns the selected one in international format.
 * Rejects, or never settles, if the customer selects no number. Undefined where the system has no such picker.
 */
export type PickPhoneNumber = (() => Promise<string>) | undefined;
