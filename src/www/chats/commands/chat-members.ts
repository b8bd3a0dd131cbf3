/*
 * Adds people, groups and departments to a chat and takes them out again. Both directions build a
 * change that carries the chat's version from the store and send it through one shared thunk,
 * which tracks the request status, stores the chat that comes back and returns the errors of the
 * answer. An undefined result means that the request failed and the user has been told so; a list,
 * even an empty one, means that the request went through. Removal asks for confirmation first and
 * reads the chat only once the user agrees.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import type { ChatRoleName } from "#shared/protocol/wire-enums.ts";
import type { UnitNames } from "#www/chats/model/add-member-errors.ts";
import {
  AddMemberDenialReason,
  getAddToChatErrorKey,
  getGroupsNotAddedText,
} from "#www/chats/model/add-member-errors.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { chatsPorts } from "#www/chats/ports.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import type { ChatMembersChange, ChatMembersError } from "#www/transport/registry/chat-methods.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

/**
 * Renames code to reason, the shape that getAddToChatErrorKey takes.
 */
const toDenials = (errors: readonly ChatMembersError[]) => errors.map(({ code, guid }) => ({ reason: code, guid }));

const showDenials = (errors: readonly ChatMembersError[], total?: number) =>
  toastService.show(i18n(getAddToChatErrorKey(toDenials(errors), total)));

/** Changes who belongs to the chat under a request status of its own; nothing when that failed. */
const changeMembers =
  (form: string, change: ChatMembersChange): AppThunk<Promise<ChatMembersError[] | undefined>> =>
  async dispatch => {
    dispatch(uiActions.create(form));
    try {
      const { chat, errors } = await registryApi.changeChatMembers(change);
      // The new chat and the end of the request go out in one dispatch. Storing the returned chat
      // matters for the next change too, since that one takes its version from the store.
      dispatch(combineActions(chatsActions.addChat(chat), uiActions.success(form)));
      return errors;
    } catch (error) {
      dispatch(uiActions.error(form));
      toastService.showError(error, i18n("error.request"));
      return undefined;
    }
  };

interface UnitRef {
  id: number;
  organization_id: number;
}

export interface MembersToAdd {
  users?: readonly UserRecord[];
  group_refs?: UnitRef[];
  department_refs?: UnitRef[];
  role?: ChatRoleName;
}

/**
 * In a channel everyone counts as missing, so the lists are not consulted there. Elsewhere the
 * role picks the list: with "admin" a plain member still passes and can be promoted, while a guid
 * already in roles.admin is dropped.
 */
function isMissing({ members, roles, channel }: ChatRecord, { guid }: UserRecord, role?: ChatRoleName): boolean {
  return channel || !(role === "admin" ? roles.admin : members).includes(guid);
}

export const addChatMembers =
  (chatId: string, data: MembersToAdd, onSuccess?: (data: MembersToAdd) => void): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const chat = getChat(getState(), chatId);
    const { users = [], group_refs = [], department_refs = [], role } = data;
    const add = chat ? users.filter(user => isMissing(chat, user, role)).map(({ guid }) => guid) : [];
    // Two users who are both members already, with no groups or departments, give 0 + 0 + 0: no
    // request is sent and onSuccess is not called.
    if (!chat || add.length + group_refs.length + department_refs.length === 0) {
      return;
    }
    const change: ChatMembersChange = {
      chat_id: chatId,
      version: chat.version,
      users: { add, remove: [] },
      group_refs: { add: group_refs },
      department_refs: { add: department_refs },
      ...(role && { role }),
    };
    const errors = await dispatch(changeMembers("addMembers", change));
    // An empty array is truthy, so a request without errors passes here and only the undefined of
    // a failed one stops. Partial refusals still lead to onSuccess, which gets the data as it was
    // passed in, including users that were filtered out above.
    if (errors) {
      if (errors.length > 0) {
        // The total counts the users that were really sent, without groups and departments.
        showDenials(errors, add.length);
      }
      onSuccess?.(data);
    }
  };

export type MemberToRemove =
  | { user: UserRecord }
  | { group: { id: number }; organizationId: number }
  | { department: { id: number }; organizationId: number };

/**
 * Fills only the part of the change that fits the kind of member; the caller adds the chat id and
 * version. The kinds have no tag field, so the property that is present tells them apart.
 */
const getMemberChange = (member: MemberToRemove): Partial<ChatMembersChange> => {
  if ("user" in member) {
    return { users: { add: [], remove: [member.user.guid] } };
  }
  const organization_id = member.organizationId;
  return "group" in member
    ? { group_refs: { remove: [{ id: member.group.id, organization_id }] } }
    : { department_refs: { remove: [{ id: member.department.id, organization_id }] } };
};

/** Texts of a member who stays because a group or department of theirs belongs to the chat. */
const stayingMemberTexts: Readonly<Record<string, string | undefined>> = {
  [AddMemberDenialReason.USER_IN_GROUP_REMOVED_AS_MEMBER]: "chat.participant_remained_in_group",
  // The catalogue spells this key with a Cyrillic letter.
  [AddMemberDenialReason.USER_IS_GROUP_MEMBER]: "chat.participant_\u0441annot_be_deleted",
};

export interface MemberRemoval {
  chatId: string;
  member: MemberToRemove;
  /** Names of the groups and departments that the screen has loaded. */
  names: UnitNames;
  onSuccess?: (member: MemberToRemove) => void;
}

const runRemoval =
  ({ chatId, member, names, onSuccess }: MemberRemoval): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Read when the removal runs, not when the popup opens, so that the version is the one the
    // store holds after the user confirmed.
    const chat = getChat(getState(), chatId);
    if (!chat) {
      return;
    }
    const change = { chat_id: chatId, version: chat.version, ...getMemberChange(member) };
    const errors = await dispatch(changeMembers("removeMembers", change));
    if (!errors) {
      return;
    }
    const [warning] = errors;
    // Stays undefined when there was no error or when the code has no text of its own in the
    // table.
    const textKey = warning && stayingMemberTexts[warning.code];
    // Several errors get the common toast. A single one about a user, with a known text, gets a
    // popup that names the user and what keeps them in the chat.
    if (errors.length > 1) {
      showDenials(errors);
    } else if (warning && textKey && "user" in member) {
      const orgId = getCurrentOrgId(getState());
      const userName = getUserDisplayName(member.user);
      dispatch(
        chatsPorts.openConfirmPopup({
          head: i18n(`${textKey}.header`),
          children: getGroupsNotAddedText(warning, `${textKey}.description`, names, userName, orgId),
          withoutCancelButton: true,
        }),
      );
    }
    // A user counts as removed only when the list of errors is empty. For a group or department
    // onSuccess runs whatever the list holds.
    if (!warning || !("user" in member)) {
      onSuccess?.(member);
    }
  };

export const removeChatMember =
  (removal: MemberRemoval): AppThunk =>
  dispatch => {
    dispatch(
      chatsPorts.openConfirmPopup({
        children: i18n("chat.confirm_remove_member"),
        onConfirm: () => void dispatch(runRemoval(removal)),
      }),
    );
  };
