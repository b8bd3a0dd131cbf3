import { Component, type ReactNode } from "react";
import { ChatAccessError } from "#www/chats/model/chat-access-errors.ts";

interface ChatAccessBoundaryProps {
  onFailure: (error: ChatAccessError) => void;
  children: ReactNode;
}

/** A chat may turn out to be closed only when its messages are asked for. Other errors go on to the outer boundary. */
export class ChatAccessBoundary extends Component<ChatAccessBoundaryProps, { failure?: { error: unknown } }> {
  override state: { failure?: { error: unknown } } = {};

  static getDerivedStateFromError(error: unknown) {
    return { failure: { error } };
  }

  override componentDidCatch(error: unknown) {
    if (error instanceof ChatAccessError) this.props.onFailure(error);
  }

  override render(): ReactNode {
    const { failure } = this.state;
    if (!failure) return this.props.children;
    if (failure.error instanceof ChatAccessError) return null;
    throw failure.error;
  }
}
