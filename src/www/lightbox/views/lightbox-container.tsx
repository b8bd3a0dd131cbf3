import { useAppSelector } from "#www/state/store-hooks.ts";
import { Lightbox } from "./lightbox.tsx";

/** Each opening begins anew. */
export const LightboxContainer = () => <Lightbox key={useAppSelector(state => state.lightbox.openId)} />;
