/** Where the script of a system is, once it is built. */
export function findPhoneApp(system: 'android' | 'ios'): string;
