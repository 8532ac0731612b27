import { Component, type ReactNode } from 'react';

import { logSentry } from '@/core/crash-log';

interface Props {
  /** Names the widget in the report. */
  widget: { unit?: string; type?: string; title?: string };
  children: ReactNode;
}

/** A widget is data from the server: one that cannot be drawn is left out, and the page stands. */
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
