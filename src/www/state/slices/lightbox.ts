/*
 * Holds what the media viewer shows, where it was opened from and how it appears. open starts from
 * the initial values and not from the last session, update overlays single fields, and close only
 * hides the viewer.
 */
import type { MediaItem } from "#www/chats/model/media-items.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export const LightboxLoadStatus = {
  PENDING: "pending",
  INITIAL: "initial",
  HAS_MORE: "has_more",
  DONE: "done",
} as const;
export type LightboxLoadStatus = (typeof LightboxLoadStatus)[keyof typeof LightboxLoadStatus];

/** Marks the list in which a picture stands and to which it returns. */
const galleryMarkerAttribute = "data-scroll-container";

/**
 * The part a caller may set when opening; whatever it leaves out takes its initial value.
 */
export interface LightboxData {
  gallery: readonly MediaItem[];
  pickedMediaTypes: string[];
  nextStatus: LightboxLoadStatus;
  prevStatus: LightboxLoadStatus;
  index: number;
  sourceAutofocusScope: string | undefined;
  animationTarget: Element | undefined;
  /**
   * If not given on opening, it is the nearest element around animationTarget, or that element
   * itself, that carries the marker attribute; undefined if there is none.
   */
  galleryTarget: Element | undefined;
  animateTransition: boolean;
  isolatedViewMode: boolean;
  direction: "rtl" | "ltr";
  openFrom: string;
}

export interface LightboxState extends LightboxData {
  visible: boolean;
  switched: boolean;
  /**
   * Flips between 0 and 1 on opening, so two openings in a row differ even with the same data.
   */
  openId: number;
}

const initial: LightboxState = {
  visible: false,
  switched: false,
  gallery: [],
  pickedMediaTypes: [],
  nextStatus: LightboxLoadStatus.INITIAL,
  prevStatus: LightboxLoadStatus.INITIAL,
  index: 0,
  sourceAutofocusScope: undefined,
  animationTarget: undefined,
  galleryTarget: undefined,
  animateTransition: true,
  isolatedViewMode: false,
  openId: 0,
  direction: "rtl",
  openFrom: "chat",
};
const lightbox = createActionNamespace("lightbox");

export const lightboxActions = {
  open: lightbox.createAction("open", (data: Partial<LightboxData>) => ({ data })),
  update: lightbox.createAction("update", (data: Partial<LightboxState>) => ({ data })),
  close: lightbox.createAction("close", (data: { animateTransition: boolean } = { animateTransition: true }) => ({
    data,
  })),
};

export const lightboxReducer = createSliceReducer<LightboxState>(initial)
  .add(lightboxActions.open, (state, { data }) => ({
    ...initial,
    ...data,
    visible: true,
    switched: false,
    openId: (state.openId + 1) % 2,
    galleryTarget: data.galleryTarget ?? data.animationTarget?.closest(`[${galleryMarkerAttribute}]`) ?? undefined,
  }))
  .add(lightboxActions.update, (state, { data }) => ({ ...state, ...data }))
  .add(lightboxActions.close, (state, { data }) => {
    // Gallery, index and targets stay in place after closing, until the next open resets them.
    state.visible = false;
    state.animateTransition = data.animateTransition;
  });
