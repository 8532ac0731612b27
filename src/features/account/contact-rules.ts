import { CountryCodes } from '@/core/constants';

interface PhoneRule {
  mobilePrefix: string;
  length: number;
  pattern: RegExp;
}

const INDIAN_RULE: PhoneRule = { mobilePrefix: '+91', length: 10, pattern: /^[6-9]\d{9}$/ };
const GCC_RULES: Record<string, PhoneRule | undefined> = {
  [CountryCodes.AE]: { mobilePrefix: '+971', length: 9, pattern: /^5\d{8}$/ },
  [CountryCodes.OM]: { mobilePrefix: '+968', length: 8, pattern: /^[79]\d{7}$/ },
};
const ruleOf = (country: string | undefined): PhoneRule => GCC_RULES[country ?? ''] ?? INDIAN_RULE;

/** Returns the country prefix. The app shows it next to the phone number, but validates and sends the number without the prefix. */
export const getMobilePrefix = (country: string | undefined): string => ruleOf(country).mobilePrefix;
export const getPhoneNumberLength = (country: string | undefined): number => ruleOf(country).length;
export const isValidPhoneNumber = (number: string, country: string | undefined): boolean => ruleOf(country).pattern.test(number);

const EMAIL = /^[\w-]+(\.[\w-]+)*@([\w-]+\.)*\w[\w-]{0,66}\.[a-z]{2,6}(\.[a-z]{2})?$/i;
export const isValidEmail = (text: string): boolean => EMAIL.test(text);

/** Checks the format of an OTP. `otp` is a string, because a number would lose its leading zeros. */
export const isValidOtp = (otp: string): boolean => /^\d{4,6}$/.test(otp) && Number(otp) !== 0;
