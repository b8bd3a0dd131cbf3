/*
 * Catches errors thrown while its children render, shows a replacement or nothing, and reports the
 * error once. The state is never reset here, so the children come back only with a new mount.
 */
import { Component, type ComponentType, type ReactNode } from "react";

interface MessageErrorBoundaryProps {
  readonly ErrorComponent?: ComponentType;
  readonly onError?: (error: Error) => void;
  readonly children: ReactNode;
}

/** Keeps one broken message from taking the list with it. */
export class MessageErrorBoundary extends Component<MessageErrorBoundaryProps, { error: Error | undefined }> {
  override state = { error: undefined };

  static getDerivedStateFromError(thrown: unknown) {
    // Anything can be thrown, even null; wrapping it keeps the stored error truthy, which render
    // relies on.
    return { error: thrown instanceof Error ? thrown : new Error(String(thrown)) };
  }

  override componentDidUpdate(_props: MessageErrorBoundaryProps, previous: { error: Error | undefined }) {
    const { error } = this.state;
    // Only the step from no error to an error is reported, so later updates do not repeat it.
    if (error && !previous.error) this.props.onError?.(error);
  }

  override render() {
    const { ErrorComponent, children } = this.props;
    if (!this.state.error) return children;
    return ErrorComponent ? <ErrorComponent /> : null;
  }
}
