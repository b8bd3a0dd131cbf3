import type { WireActionButton, WireSuggestButton, WireSuggestButtonsHolder } from "./wire-buttons.ts";
import type { WireContent, WirePollResults } from "./wire-content.ts";
import type {
  CallMediaType,
  HeartbeatAppState,
  NotificationBehaviour,
  ReportReason,
  RingingEndReason,
  UserAction,
} from "./wire-enums.ts";
import type { WireMeetingCallSettings, WireMeetingInfo } from "./wire-meeting.ts";
import type { WireRecord } from "./wire-record.ts";
import type { WireTranslation } from "./wire-translation.ts";
import type { WireDepartment, WireGroup, WireUser, WireUserStatus } from "./wire-user.ts";

export type WireMessageRef = WireRecord<{ ChatId: string; Timestamp: number }>;

export type WirePlainMessage = WireContent &
  WireRecord<{
    ChatId: string;
    /** Only in an edit: the message that it changes. */
    Timestamp: number;
    /** Client-chosen id; the backend keeps it and commits it once. */
    PayloadId: string;
    /** JSON text. */
    CustomPayload: string;
    MentionedUserIds: string[];
    ForwardedMessageRefs: WireMessageRef[];
    /** Parallel to the forwarded messages. */
    ForwardedMessageStyles: WireRecord<{ Quote: string }>[];
    UrlPreviewDisabled: boolean;
    IsImportant: boolean;
    NotificationBehaviour: NotificationBehaviour;
    CustomInput: WireRecord<{ Placeholder: string; Format: string }>;
    SuggestButtonsHolder: WireSuggestButtonsHolder;
    ActionButtonsHolder: WireRecord<{ ActionButtons: WireActionButton[] }>;
  }>;

/** One kind is filled. */
export type WireSystemMessage = WireRecord<{
  ChatId: string;
  ChatCreatedInfo: WireRecord<{ InitialInfo: WireRecord<{ Name: string; Description: string }> }>;
  ChatInfoDiff: WireRecord<{ Name: string; Description: string; AvatarUrl: string }>;
  CallInfo: WireRecord<{ CallGuid: string; Status: number; Duration: number }>;
  ParticipantsChangedDiff: WireRecord<{ AddedUsers: WireUser[]; RemovedUsers: WireUser[] }>;
  ParticipantsChangedDiffV2: WireRecord<{
    AddedUsers: WireUser[];
    RemovedUsers: WireUser[];
    AddedGroups: WireGroup[];
    RemovedGroups: WireGroup[];
    AddedDepartments: WireDepartment[];
    RemovedDepartments: WireDepartment[];
    GuestsGuids: string[];
  }>;
  UserAction: UserAction;
  GenericMessage: WireRecord<{ MessageText: string; LocKey: string }>;
  MeetingStartedMessage: WireRecord<{ MeetingId: string }>;
  MeetingEndedMessage: WireRecord<{ MeetingId: string }>;
  PersonalMeetingEndedMessage: WireRecord<{
    MeetingId: string;
    Reason: number;
    DurationSeconds: number;
    CallType: CallMediaType;
  }>;
}>;

export type WireTyping = WireRecord<{ ChatId: string; Type: number; Text: string; TimeoutSeconds: number }>;

export type WireSeenMarker = WireRecord<{
  ChatId: string;
  Timestamp: number;
  SeqNo: number;
  Version: number;
  /** Timestamps of the messages read. */
  Messages: number[];
}>;

export type WireBotRequest = WireRecord<{
  ChatId: string;
  /** JSON text. */
  CustomPayload: string;
  ActionId: string;
  Suggest: WireRecord<{ Buttons: WireSuggestButton[] }>;
  /** The rest is sent by clients only. */
  ServerAction: WireRecord<{ Name: string; Payload: string }>;
  /** The pressed button. */
  Element: object;
  /** Directives that the client could not carry out. */
  Errors: readonly object[];
  ChatOpen: WireRecord<{ Type: number; ClientInfo: object; Context: string }>;
}>;

/** Out: `AppState`; in: the other two. */
export type WireHeartbeat = WireRecord<{
  AppState: HeartbeatAppState;
  /** Seconds. */
  OnlineDuration: number;
  LastSeenTsMcs: number;
}>;

export type WireReaction = WireRecord<{ ChatId: string; Timestamp: number; Type: number; Remove: boolean }>;

export type WireVote = WireRecord<{
  ChatId: string;
  Timestamp: number;
  /** Answer indexes; none takes the vote back. */
  Choices: number[];
  ForwardedMessageRef: WireMessageRef;
  /** Filled by the backend. */
  Results: WirePollResults;
}>;

export type WireNotification = WireRecord<{ ChatId: string; DestinationGuid: string; Text: string }>;

/** `CallGuid`, `ChatId`, `DeviceId` and one kind. */
export type WireCallingMessage = WireRecord<{
  CallGuid: string;
  ChatId: string;
  DeviceId: string;
  /** Place in the call's stream from the backend, from 1. */
  SeqNo: number;
  MakeCall: WireRecord<{ DeviceInfo: string; CallType: CallMediaType }>;
  AcceptCall: WireRecord<{ DeviceInfo: string }>;
  DeclineCall: object;
  EndCall: object;
  NotifyRinging: object;
  /** Base64 of one text. */
  TransportMessage: WireRecord<{ Payload: string }>;
  IncomingCall: WireRecord<{ CallType: CallMediaType }>;
  CallAccepted: WireRecord<{ AcceptedDeviceId: string }>;
  CallEnded: object;
  CallDeclined: object;
  Ringing: object;
}>;

/** `RingingId` and one kind: the first three are sent by clients, the others by the backend. */
export type WireMeetingCallingMessage = WireRecord<{
  RingingId: string;
  EndRinging: WireRecord<{ Reason: RingingEndReason }>;
  EndOutgoingRinging: object;
  NotifyRinging: WireRecord<{ IgnoreReason: string; Details: string }>;
  RingingEnded: object;
  IncomingCall: WireRecord<{ MeetingInfo: WireMeetingInfo; CallSettings: WireMeetingCallSettings }>;
  Ringing: WireRecord<{ ToGuid: string }>;
  OutgoingRingingEnded: WireRecord<{ ToGuid: string; Reason: RingingEndReason }>;
}>;

/** Exactly one field is filled; `PersistentInlineButtons` may stand beside `Plain`. */
export type ClientMessage = WireRecord<{
  /** `Payload` is the JSON text of a `StateSyncPayload`. */
  StateSync: WireRecord<{ Payload: string }>;
  Plain: WirePlainMessage;
  PersistentInlineButtons: WireSuggestButton[];
  Ephemeral: WirePlainMessage;
  SystemMessage: WireSystemMessage;
  Typing: WireTyping;
  SeenMarker: WireSeenMarker;
  BotRequest: WireBotRequest;
  Heartbeat: WireHeartbeat;
  ChatApproval: WireRecord<{ ChatId: string; Approved: boolean }>;
  /** `Timestamp` 0 unpins. */
  Pin: WireMessageRef;
  CallingMessage: WireCallingMessage;
  ClearUserHistory: WireRecord<{ ChatId: string; Timestamp: number; SeqNo: number }>;
  Reaction: WireReaction;
  Notification: WireNotification;
  Vote: WireVote;
  MeetingCallingMessage: WireMeetingCallingMessage;
  TranslationMessage: WireRecord<{ ChatId: string; Timestamp: number; Translation: WireTranslation }>;
  UserStatus: WireUserStatus;
  /** Client to backend only; the echo is a `Plain` with `Deleted` in its `ServerMessageInfo`. */
  Delete: WireMessageRef;
  /** Client to backend only. */
  Report: WireRecord<{ ChatId: string; Guid: string; Timestamp: number; Reason: ReportReason }>;
}>;
