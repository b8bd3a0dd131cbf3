import { contextBridge, ipcRenderer } from "electron";

contextBridge.exposeInMainWorld("ipcBridge", {
  on: (channel: string, listener: (event: undefined, ...args: unknown[]) => void) => {
    ipcRenderer.on(channel, (_event, ...args) => listener(undefined, ...args));
  },
  send: (channel: string, ...args: unknown[]) => ipcRenderer.send(channel, ...args),
  invoke: (channel: string, ...args: unknown[]) => ipcRenderer.invoke(channel, ...args),
});
contextBridge.exposeInMainWorld("lang", ipcRenderer.sendSync("lang"));
