/*
 * Draws one person as a row: picture, name line, description, markers and an end slot. The
 * caller's payload is handed back to the click, menu and fetch callbacks, so one handler can serve
 * many rows. The wrapper made by call keeps the disabled check in one place for clicks and menus.
 * Description picks the text under the name, and EndSlot chooses between a tick box and the
 * children with a menu button.
 */
import type { MouseEvent, ReactNode } from "react";
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { Marker } from "#www/chats/model/markers.ts";
import { getUserListItemHeight, needsThreeLineUserItem } from "#www/chats/model/user-list-item.ts";
import { EntityMarkers } from "#www/shell/components/markers/entity-markers.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { EntityBlock } from "#www/uikit/kit/entity-block/entity-block.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import "./list-item-user.css";

const block = appBlock("list-item-user");

type RowHandler<Payload> = (event: MouseEvent<HTMLElement>, payload: Payload) => void;

export interface ListItemUserProps<Payload = unknown> {
  payload?: Payload;
  name: string;
  nickname?: string | undefined;
  position?: string | undefined;
  organization?: string | undefined;
  email?: string | undefined;
  markers?: readonly Marker[] | undefined;
  /** The picture at the start. */
  avatarComponent: ReactNode;
  children?: ReactNode;
  disabled?: boolean | undefined;
  highlighted?: boolean | undefined;
  /** The row is a choice: ticked or not. */
  selectable?: boolean | undefined;
  checkboxValue?: boolean | undefined;
  /**
   * Hides only the button; the row itself still gets its menu handler.
   */
  hideMenuIcon?: boolean | undefined;
  onClick?: RowHandler<Payload> | undefined;
  onMenu?: RowHandler<Payload> | undefined;
  /** Called for every new payload that comes into view. */
  onFetch?: ((payload: Payload) => void) | undefined;
  renderCustomStatusIcon?: (() => ReactNode) | undefined;
  renderOnlineStatus?: ((className: string) => ReactNode) | undefined;
  uiLoggerScope?: string | undefined;
  testTag?: string | undefined;
  testData?: string | undefined;
}

/** One person in a list. */
export function ListItemUser<Payload>(props: ListItemUserProps<Payload>) {
  const { payload, name, nickname, disabled, highlighted, selectable, checkboxValue, onClick, onMenu, onFetch } = props;
  // Runs after mounting and again when the payload or the callback changes identity, so an inline
  // callback would fetch after each render. A disabled row fetches too.
  useEffect(() => onFetch?.(payload as Payload), [onFetch, payload]);

  // A missing handler stays undefined, which keeps the menu button out of EndSlot. With disabled
  // set the wrapper still exists, so the button is drawn but a press on it does nothing.
  const call = (handler: RowHandler<Payload> | undefined) =>
    handler && ((event: MouseEvent<HTMLElement>) => void (disabled || handler(event, payload as Payload)));
  return (
    <EntityBlock
      className={block({ disabled, highlighted, "three-lines": needsThreeLineUserItem(props) })}
      height={getUserListItemHeight(props)}
      leftAddon={<span className={block("avatar")}>{props.avatarComponent}</span>}
      rightAddon={<EndSlot {...props} onMenu={call(onMenu)} />}
      contentStartPadding="s"
      detailsDirection="column"
      ARIARole={selectable ? "checkbox" : "link"}
      ARIAChecked={selectable ? Boolean(checkboxValue) : undefined}
      ARIADisabled={disabled}
      ARIASelected={selectable ? undefined : highlighted}
      ARIAHasPopup={onMenu ? "menu" : undefined}
      tabIndex={-1}
      onPress={call(onClick)}
      onMenu={call(onMenu)}
      uiLoggerScope={props.uiLoggerScope}
      testTag={props.testTag ?? "list-item-user"}
      testData={props.testData}
    >
      <div className={block("title")}>
        <span className={block("name")} title={name} dir="auto">
          {name}
        </span>
        {props.renderCustomStatusIcon?.()}
        {nickname && <span className={block("nickname")}>{nickname}</span>}
      </div>
      <Description
        email={props.email}
        position={props.position}
        organization={props.organization}
        renderOnlineStatus={props.renderOnlineStatus}
      />
      {props.markers && <EntityMarkers markers={props.markers} />}
    </EntityBlock>
  );
}

type DescriptionProps = Pick<ListItemUserProps, "email" | "position" | "organization" | "renderOnlineStatus">;

/**
 * Email wins over everything, position and organization come next, and the online status fills in
 * only when all three are empty. With a position but no organization, one line is drawn and the
 * status is not asked for.
 */
function Description({ email, position, organization, renderOnlineStatus }: DescriptionProps) {
  const className = block("description");
  if (email) return <div className={className}>{email}</div>;
  if (!position && !organization) return renderOnlineStatus?.(className) ?? null;
  return (
    <>
      {position && <div className={className}>{position}</div>}
      {organization && <div className={className}>{organization}</div>}
    </>
  );
}

/**
 * Here onMenu takes the event alone, because ListItemUser has already bound the payload and the
 * disabled check to it.
 */
interface EndSlotProps extends Pick<ListItemUserProps, "selectable" | "checkboxValue" | "children" | "hideMenuIcon"> {
  onMenu: ((event: MouseEvent<HTMLElement>) => void) | undefined;
}

function EndSlot({ selectable, checkboxValue, children, hideMenuIcon, onMenu }: EndSlotProps) {
  // The tick is hidden from screen readers because the row itself carries the checkbox role and
  // its state. A selectable row shows neither the children nor the menu button.
  if (selectable) return <span className={block("checkbox", { checked: checkboxValue })} aria-hidden="true" />;
  return (
    <>
      {children}
      {onMenu && !hideMenuIcon && (
        <SpriteIconButton
          iconId="more-vertical-outline"
          size="md"
          className={block("menu-icon")}
          ARIALabel={i18n("a11y.user_menu")}
          ARIAHasPopup="menu"
          onClick={onMenu}
        />
      )}
    </>
  );
}
