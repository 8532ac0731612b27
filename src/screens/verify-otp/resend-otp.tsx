import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ButtonTypes } from '@/design-system';

import { useSecondsLeft } from './use-seconds-left';

const RESEND_AFTER_SECONDS = 60;
const { REGENERATE_OTP, SECONDS, RESEND_OTP_ON_SMS, RESEND_OTP_ON_WHATSAPP } = AppStrings.SignIn;

const BY_SMS = { medium: 0, icon: 'mail-outline', title: RESEND_OTP_ON_SMS, testID: 'resendOTP' } as const;
const BY_WHATSAPP = { medium: 1, icon: 'logo-whatsapp', title: RESEND_OTP_ON_WHATSAPP, testID: 'resendOTPWhatsapp' } as const;

interface ResendOtpProps {
  hasWhatsApp: boolean;
  onResend: (medium: 0 | 1) => void;
}

/** Buttons to request another OTP, disabled until the previous one has had time to arrive. */
export function ResendOtp({ hasWhatsApp, onResend }: ResendOtpProps) {
  const { secondsLeft, restart } = useSecondsLeft(RESEND_AFTER_SECONDS);
  const options = hasWhatsApp ? [BY_SMS, BY_WHATSAPP] : [BY_SMS];
  return options.map(({ medium, icon, title, testID }) => (
    <Button
      key={medium}
      size={ButtonSize.LARGE}
      type={ButtonTypes.OUTLINE}
      icon={icon}
      disabled={secondsLeft > 0}
      title={secondsLeft > 0 ? `${REGENERATE_OTP} ${secondsLeft} ${SECONDS}` : title}
      onPress={() => {
        restart();
        onResend(medium);
      }}
      testID={secondsLeft > 0 ? undefined : testID}
    />
  ));
}
