/** Returns the path of the JavaScript file for Android or iOS, which buildPhoneApps() must have built before. */
export function findPhoneApp(system: 'android' | 'ios'): string;
