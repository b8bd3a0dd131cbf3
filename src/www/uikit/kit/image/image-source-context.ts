import { createContext, useContext } from "react";

export type ImageProps = Readonly<Record<string, unknown>>;

export interface ImageSource {
  /** The address of a source; `async` when it must be fetched first. */
  resolveUrl?: ((src: string, props: ImageProps) => { url: string; async?: boolean }) | undefined;
  resolveAsync?: ((url: string, signal: AbortSignal) => Promise<string>) | undefined;
  onError?: ((src: string) => void) | undefined;
  onUnmount?: ((src: string, props: ImageProps) => void) | undefined;
}

export const ImageSourceContext = createContext<ImageSource>({});
export const useImageSourceContext = () => useContext(ImageSourceContext);
