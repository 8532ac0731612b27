/** The next three types are payloads from the MoEngage SDK. They come from outside, so any field may be missing. */
export interface PushToken {
  token?: string;
}
export interface PushClick {
  data?: { payload?: Record<string, unknown> };
}
export interface InAppClick {
  action?: { navigationUrl?: string };
}

export interface Engagement {
  start(appId: string): void;
  /** Reports that this is the first launch after an install, not after an update. */
  reportInstall(): void;

  setUserId(id: string): void;
  setUserName(name: string): void;
  setFirstName(name: string): void;
  setLastName(name: string): void;
  setEmail(email: string): void;
  setMobile(mobile: string): void;
  setUserAttribute(name: string, value: string): void;
  logout(): void;

  trackEvent(name: string, attributes: Record<string, unknown>): void;

  /** Shows Android's notification permission prompt. On iOS, `registerForPush` shows it. */
  requestPushPermission(): void;
  registerForPush(): void;
  showInAppMessages(): void;

  onPushToken(listener: (token: PushToken) => void): void;
  onPushClick(listener: (click: PushClick) => void): void;
  onInAppClick(listener: (click: InAppClick) => void): void;
}
