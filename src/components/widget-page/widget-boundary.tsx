import { Component, type ReactNode } from 'react';

import { logSentry } from '@/core/crash-log';

interface Props {
  /** Identifies the widget in the error report. */
  widget: { unit?: string; type?: string; title?: string };
  children: ReactNode;
}

/** Error boundary of a widget. If invalid server data makes the widget fail, only that widget is missing on the screen. */
export class WidgetBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error) {
    const { unit, type, title } = this.props.widget;
    logSentry({ message: `WIDGET :: ${error.message}`, level: 'error', extra: { unit, type, title } });
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
