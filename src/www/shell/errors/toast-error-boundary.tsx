import { Component, type ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/** A failure is told once, and its place stays empty. */
export class ToastErrorBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError(): { failed: boolean } {
    return { failed: true };
  }

  override componentDidCatch(error: Error): void {
    toastService.showError(error, i18n("error.default"));
  }

  override render(): ReactNode {
    return this.state.failed ? null : this.props.children;
  }
}

/** An empty dialog helps nobody, so it closes too. */
export class ModalErrorBoundary extends ToastErrorBoundary {
  override componentDidCatch(error: Error): void {
    super.componentDidCatch(error);
    modalsManager.close();
  }
}
