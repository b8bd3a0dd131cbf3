import { useMouseSensor } from "@hello-pangea/dnd";
import { useReducer, useRef } from "react";
import { moveItem } from "#shared/values/collections.ts";

/** Every reorderable list gives these to the drag context, and switches the library's own off. */
export const dragSensors = [useMouseSensor];

interface DragResult {
  source?: { index: number } | null;
  destination?: { index: number } | null;
}

interface DragReorderOptions<T> {
  items: readonly T[];
  /** `done` is called when the stored order has been updated. */
  onReorder: (draggedId: string, targetId: string, done: () => void) => void;
}

/** Shows the new order at once, and tells the owner of the move. */
export function useDragReorder<T extends { id: string }>({ items, onReorder }: DragReorderOptions<T>) {
  const pending = useRef<readonly T[]>(undefined);
  const [, renderAgain] = useReducer((count: number) => count + 1, 0);
  // For exactly one render: by the next the owner's list holds the new order, or the old one again.
  const currentItems = pending.current ?? items;
  pending.current = undefined;

  const handleDragEnd = ({ source, destination }: DragResult) => {
    if (!source || !destination || source.index === destination.index) return;
    const dragged = currentItems[source.index];
    const target = currentItems[destination.index];
    pending.current = moveItem(currentItems, source.index, destination.index);
    renderAgain();
    if (dragged && target) onReorder(dragged.id, target.id, renderAgain);
  };
  return { currentItems, handleDragEnd };
}
