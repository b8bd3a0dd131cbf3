/**
 * Names the body class that marks keyboard navigation, and tests for it.
 */
export const keyboardNavigationClass = "keyboard-navigation";

export const isKeyboardNavigationMode = () => document.body.classList.contains(keyboardNavigationClass);
