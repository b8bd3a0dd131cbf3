/*
 * Passes the drag state of a list item down through context, so nested parts can attach the drag
 * handle or restyle themselves without props in between.
 */
import type { DraggableProvided, DraggableStateSnapshot } from "@hello-pangea/dnd";
import { createContext, type ReactNode, useContext, useMemo } from "react";

export interface DraggableItemState {
  provided?: DraggableProvided | undefined;
  isDragging: boolean;
  isDraggable: boolean;
}

/**
 * What a part sees outside a provider: it can be drawn in a fixed list too, where provided is
 * undefined.
 */
const DraggableItemContext = createContext<DraggableItemState>({ isDragging: false, isDraggable: false });

interface DraggableItemProviderProps {
  provided: DraggableProvided;
  snapshot: DraggableStateSnapshot;
  children: ReactNode;
}

export function DraggableItemProvider({ provided, snapshot, children }: DraggableItemProviderProps) {
  const { isDragging } = snapshot;
  // Only isDragging is taken from the snapshot, so its other changes during a drag do not redraw
  // the consumers.
  const state = useMemo(() => ({ provided, isDragging, isDraggable: true }), [provided, isDragging]);
  return <DraggableItemContext value={state}>{children}</DraggableItemContext>;
}

export const useDraggableItem = (): DraggableItemState => useContext(DraggableItemContext);
