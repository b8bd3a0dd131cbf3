import { operatorHosts } from "./hosts.ts";

const counters = operatorHosts.counters;

const environmentHosts = {
  filePublicHost: operatorHosts.storage,
  filePrivateHost: operatorHosts.storage,
  corvexHost: operatorHosts.speech,
  idgateHost: operatorHosts.account,
  staffHost: counters,
  backendHost: operatorHosts.api,
  quizelHost: `https://${counters}`,
  tamrixIdHost: operatorHosts.account,
  brannelHost: operatorHosts.account,
  paymentHost: counters,
  slotPluginsConfigUrl: `https://${operatorHosts.tools}/slot-plugins.json`,
  parlonWebsocketUrl: `wss://${operatorHosts.speech}/uni.ws`,
  tamrixOrganizationId: 1,
};

export const productionFrontendConfig = {
  ...environmentHosts,
  pellunServiceName: "messenger-prod",
  host: "messenger.test/chat",
  supportChatGuid: "00000000-0000-4000-8000-000000000001",
};

export const testingFrontendConfig = {
  ...environmentHosts,
  errorReporting: 31,
  pellunServiceName: "messenger",
  maxMembersCount: 10,
  maxMembersCountInPublicOrganization: 10,
  maxMembersCountInPrivateOrganization: 10,
  setAliasMinSubscribers: 1,
  backendConfigInterval: 60000,
  apiPrefix: "https://{apiHost}/messenger/api/alpha/registry",
  backendConfigUrl: "https://{toolsHost}/alpha/config.json",
  cloudApiUrl: `https://${operatorHosts.meet}/testing/api`,
  halvoraConferenceUrl: `https://${operatorHosts.meet}/testing/conference`,
};

export const teamFrontendConfig = {
  maxFileSize: 209715200,
  defaultLang: "en",
  pellunHost: operatorHosts.push,
  pellunWsHost: operatorHosts.push,
  baseUrl: "{internalUrl}",
  downloadUrl: `https://${operatorHosts.updates}/internal/download`,
  apiPrefix: "https://{apiHost}",
  publicAvatarUrl: "https://{filePrivateHost}/{avatarId}?size={size}",
  idgateProfileUrl: "https://{idgateHost}/profile?origin={idgateOrigin}",
  idgateSetTornelUrl: "https://{idgateHost}/auth/guard?target=https%3A%2F%2F{backendSubdomain}&retpath={retpath}",
  idgateUpdateTornelUrl: "https://{backendSubdomain}/auth/guard/update?target={backendSubdomain}",
  gapUserUrl: `https://${counters}/gaps?l={login}`,
  gapItemUrl: `https://${counters}/gaps/{id}`,
  marquenUrl: `https://${counters}/link-preview`,
  supportUrl: "https://messenger.test/support/internal",
  feedbackUrl: "https://messenger.test/support/internal/feedback.html",
  webPushPackageName: "messenger.internal",
};

export const desktopFrontendConfig = {
  applicationId: "Vesk-desktop",
  csrfTokenEnabled: false,
  maxPreviewAnimationSize: 5242880,
  apiPrefix: "https://{apiHost}",
  cloudApiUrl: `https://${operatorHosts.meet}/api`,
  halvoraUrl: `https://${operatorHosts.meet}`,
  docViewerHost: `https://${operatorHosts.storage}`,
  docViewerLegalHost: `https://${operatorHosts.storage}`,
  fileVoiceUploadUrl: "https://{filePublicHost}/voice_upload/{chatId}?recognized={wasRecognized}",
  fileDownloadUrl: "https://{filePrivateHost}/{fileId}?attach=true",
  imagePreviewUrl: "https://{filePrivateHost}/{fileId}?size={size}",
  privateAvatarUrl: "https://{filePublicHost}/{avatarId}?size={size}",
};
