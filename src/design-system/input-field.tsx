import { FormInput, type FormInputProps } from './form-input';
import { InputTypes } from './input-types';
import { PhoneNumberInputField, type PhoneNumberInputFieldProps } from './phone-number-input-field';
import { SearchInputField, type SearchInputFieldProps } from './search-input-field';

type InputFieldProps =
  | ({ type: typeof InputTypes.FORM } & FormInputProps)
  | ({ type: typeof InputTypes.PHONE_NUMBER } & PhoneNumberInputFieldProps)
  | ({ type: typeof InputTypes.SEARCH } & SearchInputFieldProps);

export function InputField({ type, ...props }: InputFieldProps) {
  switch (type) {
    case InputTypes.FORM:
      return <FormInput {...props} />;
    case InputTypes.PHONE_NUMBER:
      return <PhoneNumberInputField {...props} />;
    case InputTypes.SEARCH:
      return <SearchInputField {...props} />;
    default:
      return null;
  }
}
