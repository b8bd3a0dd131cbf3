/*
 * Catches rendering errors below it, passes them to onError and draws null from then on. Nothing
 * here resets the failed state, so only a newly mounted boundary shows children again.
 */
import { Component, type ErrorInfo, type ReactNode } from "react";

interface ErrorBoundaryProps {
  onError: (error: Error, info: ErrorInfo) => void;
  children: ReactNode;
}

/** Draws nothing after a failure: whoever hears of it shows the page. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError(): { failed: boolean } {
    return { failed: true };
  }

  override componentDidCatch(error: Error, info: ErrorInfo): void {
    this.props.onError(error, info);
  }

  override render(): ReactNode {
    return this.state.failed ? null : this.props.children;
  }
}
