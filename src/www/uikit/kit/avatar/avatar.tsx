export { LegacyAvatar as Avatar } from "./legacy-avatar.tsx";
