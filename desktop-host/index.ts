export const app = { whenReady: () => Promise.resolve(), quit: () => process.exit(0) };
