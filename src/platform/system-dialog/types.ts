interface Question {
  title: string;
  message: string;
  confirmText: string;
  cancelText: string;
}

/** The system's own question box; resolves to false when it is cancelled or closed. */
export type ConfirmInDialog = (question: Question) => Promise<boolean>;
