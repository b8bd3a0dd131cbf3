import { build } from "../scripts/launch.mjs";
import { prepareClient } from "./prepared-client.ts";

export const name = "a question to the main process, against one to a worker";
export const unit = "ms";

build();
const { page } = await prepareClient();
const count = 100;

export const ours = () =>
  page.evaluate(async (count: number) => {
    const { ipcBridge } = window as unknown as import("#shared/window-bridge.ts").WindowBridge;
    const start = performance.now();
    for (let index = 0; index < count; index++) {
      await new Promise<void>(resolve => {
        const heard = () => {
          ipcBridge.removeListener("ipc:channel:response", heard);
          resolve();
        };
        ipcBridge.on("ipc:channel:response", heard);
        const request = { type: "settings:getSettings", id: `bench ${index}`, payload: ["language"] };
        ipcBridge.send("ipc:channel:request", request);
      });
    }
    return (performance.now() - start) / count;
  }, count);

export const yardstick = () =>
  page.evaluate(async (count: number) => {
    const source = new Blob(["onmessage = event => postMessage(event.data)"], { type: "text/javascript" });
    const worker = new Worker(URL.createObjectURL(source));
    const ask = () =>
      new Promise(resolve => {
        worker.onmessage = resolve;
        worker.postMessage(["language"]);
      });
    await ask();
    const start = performance.now();
    for (let index = 0; index < count; index++) await ask();
    const took = (performance.now() - start) / count;
    worker.terminate();
    return took;
  }, count);
