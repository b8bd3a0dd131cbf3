/*
 * Shapes of buttons, each with a list of directives. As wire records they may lack any field, even
 * `Directives`, so a reader needs a fallback for each.
 */
import type { WireRecord } from "./wire-record.ts";

/** `Payload` is JSON text for client actions, free text for server actions. */
export type WireDirective = WireRecord<{ Type: string; Name: string; Payload: string }>;

export type WireActionButton = WireRecord<{
  Id: string;
  Title: string;
  Icon: WireRecord<{ Type: number; Value: number }>;
  Directives: WireDirective[];
}>;

export type WireSuggestButton = WireActionButton;

/**
 * Buttons come as one flat list or as rows, and each form has a `Persist` of its own.
 */
export type WireSuggestButtonsHolder = WireRecord<{
  SuggestButtons: WireRecord<{ Buttons: WireSuggestButton[]; Persist: boolean }>;
  LayoutSuggestButtons: WireRecord<{
    ButtonRows: WireRecord<{ Buttons: WireSuggestButton[] }>[];
    Persist: boolean;
  }>;
}>;
