import { Component, type ErrorInfo, type ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import "./part-error.css";

const block = appBlock("part-error");

interface PartErrorBoundaryProps {
  /** Part of the window, for the report. */
  name: string;
  /** Another value is another content, which starts without the old failure. */
  resetKey?: string | undefined;
  children: ReactNode;
}

interface PartErrorState {
  failed: boolean;
  resetKey?: string | undefined;
}

/** One part of the window may fail; it says so in its place and offers another try, and the rest lives on. */
export class PartErrorBoundary extends Component<PartErrorBoundaryProps, PartErrorState> {
  override state: PartErrorState = { failed: false, resetKey: this.props.resetKey };

  static getDerivedStateFromError(): Partial<PartErrorState> {
    return { failed: true };
  }

  static getDerivedStateFromProps(props: PartErrorBoundaryProps, state: PartErrorState): PartErrorState | null {
    return props.resetKey === state.resetKey ? null : { failed: false, resetKey: props.resetKey };
  }

  override componentDidCatch(error: Error, info: ErrorInfo): void {
    logAppError(error, {
      source: "client",
      sourceMethod: "PartErrorBoundary",
      additional: { part: this.props.name, componentStack: info.componentStack },
    });
  }

  override render(): ReactNode {
    if (!this.state.failed) return this.props.children;
    return (
      <div className={block()} role="alert">
        <p className={block("text")}>{i18n("error.default")}</p>
        <Button text={i18n("common.retry")} onClick={() => this.setState({ failed: false })} />
      </div>
    );
  }
}
