interface Question {
  title: string;
  message: string;
  confirmText: string;
  cancelText: string;
}

/** Shows a native confirmation dialog. Resolves to false if it is cancelled or closed. */
export type ConfirmInDialog = (question: Question) => Promise<boolean>;
