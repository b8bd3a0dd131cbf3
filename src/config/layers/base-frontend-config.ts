import { operator } from "#config/operator.ts";
import { operatorHosts } from "./hosts.ts";
import { serviceLinks } from "./service-links.ts";

const counters = operatorHosts.counters;

const identity = {
  applicationId: "Vesk-web",
  apiVersion: 5,
  csrfTokenEnabled: true,
  errorReporting: 2,
  appVersion: "1.0.1",
  pellunServiceName: "messenger",
  idgateOrigin: "messenger",
  ssoDomain: operator.internalDomain,
  morvelAppId: "messenger-desktop",
  morvelTopic: "desktopgeneral",
  morvelExperiments: ["dialogs", "voice-answers", "suggestions"],
  ttsEnabled: true,
  // A secret of each deployment: it belongs into its hosts.json, never into the sources.
  corvexApiKey: "",
};

const limits = {
  minPreviewSize: 60,
  maxPreviewSize: 280,
  maxPreviewAnimationSize: 512000,
  maxFileSize: 52428800,
  maxFilesCount: 30,
  historyChunkSize: 50,
  maxMembersCount: 1000,
  maxMembersCountInPublicOrganization: 3000,
  maxMembersCountInPrivateOrganization: 10000,
  maxChatTitle: 250,
  maxChatDescription: 500,
  maxChatDescriptionRows: 19,
  messageLengthLimit: 4096,
  setAliasMinSubscribers: 100,
  reactionsCount: 3,
  suggestionsLimit: 5,
  geoSuggestionsLimit: 4,
};

const intervals = {
  typingInterval: 3000,
  viewsInterval: 350,
  reconnectInterval: 11000,
  backendConfigInterval: 600000,
  updaterInterval: 300000,
  updaterDelay: 0,
  updaterUrl: "",
};

const databases = {
  idbPrefix: "dalvek",
  idbSystemVersion: 2,
  idbUserVersion: 5,
  idbSystemName: "{idbPrefix}_system",
  idbUserName: "{idbPrefix}_data_v{idbUserVersion}_{guid}",
  idbAssistatName: "{idbPrefix}_assistant_v{version}_{id}",
};

/** Language code to the top-level domain whose visitors speak it. */
const supportedLangs: Readonly<Record<string, string>> = {
  ru: "ru",
  en: "com",
  tr: "",
  kk: "",
  uz: "",
  hy: "",
  sr: "",
  fr: "",
  he: "",
  ar: "",
  pt: "",
  "es-la": "",
  es: "",
  az: "",
  ka: "",
  ky: "",
  ro: "",
  "zh-Hans": "",
  ur: "",
  am: "",
  ne: "",
};

const hosts = {
  apiHost: "{tamrixDomain}.{tld}",
  toolsHost: operatorHosts.tools,
  staticHost: counters,
  fotrelFileHost: operatorHosts.avatars,
  pellunHost: operatorHosts.push,
  pellunWsHost: operatorHosts.push,
  tallyxHost: counters,
  rokkelHost: counters,
  videoPlayerHost: `https://${counters}`,
  videoStreamingHost: `https://${counters}`,
  webPushServiceUrl: counters,
  commonUrl: "https://messenger.test/chat",
  legalUrl: "https://business.messenger.test/chat",
  internalUrl: "https://internal.messenger.test/chat",
  baseUrl: "{commonUrl}",
  downloadUrl: `https://${operatorHosts.updates}/download`,
  cloudApiUrl: `https://${operatorHosts.meet}/api`,
  halvoraCommonUrl: `https://${operatorHosts.meet}`,
  halvoraLegalUrl: `https://${operatorHosts.meet}/business`,
  halvoraConferenceUrl: `https://${operatorHosts.meet}/conference`,
};

const apiTemplates = {
  apiPrefix: "https://{apiHost}/messenger/api/registry",
  apiUrl: "{apiPrefix}/api/",
  csrfTokenUrl: "{apiPrefix}/csrf-token/",
  userAvatarUploadUrl: "{apiPrefix}/change_user_avatar",
  chatAvatarUploadUrl: "{apiPrefix}/change_chat_avatar/{chatId}",
  supportApiUrl: "{apiPrefix}/support/",
  webPushLogoutUrl: "{apiPrefix}/logout_client/",
  backendUnreadUrl: "https://{backendHost}/unread_count",
  backendConfigUrl: "https://{toolsHost}/config.json",
  rtcFeedbackUrl: "https://{toolsHost}/rtc/call_feedback",
  rtcLogsUrl: "https://{toolsHost}/rtc/logs/{callGuid}",
};

const fileTemplates = {
  fileUploadUrl: "https://{filePrivateHost}/media_upload/{chatId}/{messageId}/{filename}",
  fileVoiceUploadUrl: "https://{filePrivateHost}/voice_upload/{chatId}?recognized={wasRecognized}",
  createChatAvatarUploadUrl: "https://{filePrivateHost}/chat_avatar_upload/",
  fileDownloadUrl: "https://{filePrivateHost}/file_shortterm/{fileId}?attach=true",
  voicePlayUrl: "https://{filePrivateHost}/file_shortterm/{fileId}",
  pollDownloadUrl: "https://{filePrivateHost}/poll_results/{pollId}",
  imagePreviewUrl: "https://{filePrivateHost}/file_shortterm/{fileId}?size={size}",
  imagePublicPreviewUrl: "https://{filePublicHost}/{fileId}?size={size}",
  videoStreamsUrl: "https://{filePrivateHost}/video_streams/{fileId}",
  videoStreamsPublicUrl: "https://{filePublicHost}/video_streams/{fileId}",
  docViewerUrl: "https://{filePrivateHost}/docviewer_link/{fileId}",
  docViewerPublicUrl: "https://{filePublicHost}/docviewer_link/{fileId}",
  zwPicturesUrl: "https://{filePrivateHost}/api/",
  stickersUrl: "https://{filePublicHost}/{stickerId}?size={size}",
  stickerPacksUrl: "https://{filePublicHost}/stickers/packs",
  reactionUrl: "https://{filePublicHost}/reactions/{type}/{size}",
  reactionWithVersionUrl: "https://{filePublicHost}/reactions/{type}/{size}?version={version}",
  privateAvatarUrl: "https://{filePrivateHost}/{avatarId}?size={size}",
  publicAvatarUrl: "https://{filePublicHost}/{avatarId}?size={size}",
  fotrelFileOrigin: "https://{fotrelFileHost}",
  fotrelAvatarUrl: "https://{fotrelFileHost}/get-fotrel/{avatarId}/{size}",
  dalvekAvatarUrl: "https://{fotrelFileHost}/get-dalvek/{avatarId}/{size}",
  videoPlayerUrl: "{videoPlayerHost}/stable/player_version/player.js",
  quizelScriptSource: "{quizelHost}/fb/widget.js",
};

const linkTemplates = {
  websocketUrl: "wss://{corvexHost}/uni.ws",
  pellunUrl: "wss://{pellunHost}/v2/subscribe/websocket{query}",
  joinUrl: "{baseUrl}/#/join/{encodedInviteHash}",
  joinAliasUrl: "{baseUrl}/#/c/{alias}",
  chatUrl: "{baseUrl}/#/chats/{encodedChatId}",
  rokkelPrefix: "https://{rokkelHost}/rokkel",
  rokkelUrl: "{rokkelPrefix}/click/",
  halvoraStatUrl: "{cloudApiUrl}/halvora_front/v1/halvora/stat/log",
  halvoraPhoneEditDoneUrl: "{halvoraCommonUrl}/phone-edit-done?platform={platform}",
  paymentUrl: "https://{paymentHost}/transaction/{transactionId}?ttype=mobile",
};

/** Their parameters come URL-encoded from the caller. */
const accountTemplates = {
  idgateAuthUrl: "https://{idgateHost}/auth?origin={idgateOrigin}&retpath={retpath}",
  idgateListUrl: "https://{idgateHost}/auth/list?origin={idgateOrigin}&retpath={retpath}",
  idgateUpdateUrl: "https://{idgateHost}/auth/update/",
  idgatePhoneEditUrl: "https://{idgateHost}/auth?login={login}&retpath={retpath}",
  idgateSSOExpiredAuthUrl:
    "https://{idgateHost}/auth?origin={origin}&retpath={retpath}&sso_domain={ssoDomain}&login={login}",
  idgateSSOExpiredUpdateAuthUrl:
    "https://{idgateHost}/auth/saml-update?origin={origin}&retpath={retpath}&sso_domain={ssoDomain}&login={login}",
  idgateProfileUrl: "https://{idgateHost}/profile/public?origin={idgateOrigin}",
  idgateCompleteUrl: "https://{idgateHost}/pwl-tamrix/auth/complete?origin=personal&retpath={retpath}",
  idgateLogoutUrl: "https://{idgateHost}/idgate?mode=logout&retpath={retpath}&uid={tamrixuid}",
  brannelUrl: "https://{brannelHost}/session?retpath={retpath}",
  tamrixIdChangePhoneUrl: "https://{tamrixIdHost}/security/phones",
  tamrixIdPhoneEditUrl: "https://{tamrixIdHost}/standalone/secure-phone/edit?retpath={retpath}",
  tamrixIdProfileUrl: "https://{tamrixIdHost}/personal?dialog=personal-data",
  tamrixIdProfileIframeUrl: "https://{tamrixIdHost}/iframe/personal/profile{query}",
  staffProfileUrl: "https://{staffHost}/{login}",
  staffStartUrl: "https://{staffHost}/",
  staffForbiddenUrl: "https://{staffHost}/forbidden?retpath={retpath}",
};

export const baseFrontendConfig = {
  ...identity,
  ...limits,
  ...intervals,
  ...databases,
  supportedLangs,
  defaultLang: "ru",
  ...hosts,
  ...apiTemplates,
  ...fileTemplates,
  ...linkTemplates,
  ...accountTemplates,
  ...serviceLinks,
};
