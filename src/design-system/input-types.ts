export const InputTypes = { SEARCH: 'search', PHONE_NUMBER: 'phone_number', FORM: 'form' } as const;
export type InputTypes = (typeof InputTypes)[keyof typeof InputTypes];
