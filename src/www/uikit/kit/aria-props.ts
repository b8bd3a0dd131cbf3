/*
 * Translates the ARIA properties of the components into the attributes that React puts on an
 * element. One table gives the attribute for each property, and splitAriaProps uses it to part
 * them from the other properties. The two functions after it build on that split, the last with a
 * rule for rows that cannot be selected.
 */
import type { AriaAttributes, AriaRole } from "react";
import type { Props } from "#www/uikit/props.ts";

export type AriaProps = Props<{
  ARIARole?: AriaRole;
  ARIALabel?: string;
  ARIALabelledBy?: string;
  ARIADescribedBy?: string;
  ARIAHasPopup?: AriaAttributes["aria-haspopup"];
  ARIARoleDescription?: string;
  ARIAKeyShortcuts?: string;
  ARIALive?: AriaAttributes["aria-live"];
  ARIAChecked?: boolean;
  ARIASelected?: boolean;
  ARIACurrent?: AriaAttributes["aria-current"];
  ARIAExpanded?: boolean;
  ARIADisabled?: boolean;
  ARIAHidden?: boolean;
}>;

/**
 * The Record type demands an entry for each property of AriaProps, so one added there without its
 * attribute does not compile.
 */
const attributeNames: Record<keyof AriaProps, "role" | keyof AriaAttributes> = {
  ARIARole: "role",
  ARIALabel: "aria-label",
  ARIALabelledBy: "aria-labelledby",
  ARIADescribedBy: "aria-describedby",
  ARIAHasPopup: "aria-haspopup",
  ARIARoleDescription: "aria-roledescription",
  ARIAKeyShortcuts: "aria-keyshortcuts",
  ARIALive: "aria-live",
  ARIAChecked: "aria-checked",
  ARIASelected: "aria-selected",
  ARIACurrent: "aria-current",
  ARIAExpanded: "aria-expanded",
  ARIADisabled: "aria-disabled",
  ARIAHidden: "aria-hidden",
};

type AriaElementProps = AriaAttributes & { role?: AriaRole };

/** The element's attributes, and what remains of the properties. */
export function splitAriaProps<P extends AriaProps>(props: P): [AriaElementProps, Omit<P, keyof AriaProps>] {
  const attributes: Record<string, unknown> = {};
  const rest: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) {
    // Object.hasOwn keeps a property named like an inherited one, such as "toString", among the
    // rest. Values pass unchanged: React omits undefined but writes false as "false", which
    // matters for aria-checked and aria-expanded.
    if (Object.hasOwn(attributeNames, name)) attributes[attributeNames[name as keyof AriaProps]] = value;
    else rest[name] = value;
  }
  return [attributes, rest as Omit<P, keyof AriaProps>];
}

export const ariaAttributes = (props: AriaProps): AriaElementProps => splitAriaProps(props)[0];

/**
 * Roles for which aria-selected is kept; with another role, or none, a row falls under the rule
 * for the current one.
 */
const selectableRoles = ["option", "tab", "row", "gridcell", "treeitem"];

/** The attributes of a row: what cannot be selected, as a link, is the current one instead. */
export function rowAriaAttributes(props: AriaProps): AriaElementProps {
  // ARIASelected is taken out so that aria-selected does not appear beside aria-current.
  const { ARIASelected, ...rest } = props;
  if (selectableRoles.includes(props.ARIARole ?? "")) return ariaAttributes(props);
  // A selected "link" gets aria-current true, while a selected "option" has left above with
  // aria-selected. False becomes undefined, so the attribute is missing on the other rows. It is
  // written after the spread, so ARIASelected decides here even when ARIACurrent is given.
  return { ...ariaAttributes(rest), "aria-current": ARIASelected || undefined };
}
