/**
 * Gives three sets of media options as plain string constants, each paired with a type of the same
 * name that is the union of its values.
 */
export const NoiseCancellationType = { DISABLED: "disabled", AUTO: "auto", LOW: "low", HIGH: "high" } as const;
export type NoiseCancellationType = (typeof NoiseCancellationType)[keyof typeof NoiseCancellationType];

export const VirtualBackgroundType = { NONE: "none", BLURRED: "blurred" } as const;
export type VirtualBackgroundType = (typeof VirtualBackgroundType)[keyof typeof VirtualBackgroundType];

export const CameraFacingMode = { USER: "user", ENVIRONMENT: "environment" } as const;
export type CameraFacingMode = (typeof CameraFacingMode)[keyof typeof CameraFacingMode];
