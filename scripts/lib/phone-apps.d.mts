/** Returns the path of the script for a system. The script must have been built before. */
export function findPhoneApp(system: 'android' | 'ios'): string;
