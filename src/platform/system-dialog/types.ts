interface Question {
  title: string;
  message: string;
  confirmText: string;
  cancelText: string;
}

/** Shows a confirmation dialog of the system or, on the web, of the browser. Resolves to false if it is cancelled or closed. */
export type ConfirmInDialog = (question: Question) => Promise<boolean>;
