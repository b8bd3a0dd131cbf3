import { dirname, join } from "node:path";
import { fileURLToPath, pathToFileURL } from "node:url";
import { app, BrowserWindow, ipcMain, net, protocol } from "electron";

const appDir = dirname(fileURLToPath(import.meta.url));
ipcMain.on("lang", event => {
  event.returnValue = "en";
});
ipcMain.handle("echo", (_event, value) => value);
app.whenReady().then(async () => {
  protocol.handle("zwchat", request =>
    net.fetch(pathToFileURL(join(appDir, new URL(request.url).pathname)).toString()),
  );
  const window = new BrowserWindow({
    width: 1200,
    height: 800,
    webPreferences: { preload: join(appDir, "bridge.cjs") },
  });
  await window.loadURL("zwchat://files/www/index.html");
  console.log(
    await window.webContents.executeJavaScript("JSON.stringify([location.href, window.lang, document.body.dataset])"),
  );
  console.log(
    await window.webContents.executeJavaScript(
      "(async()=>{const t=performance.now(); for(let i=0;i<200;i++) await ipcBridge.invoke('echo', i); return (performance.now()-t)/200})()",
    ),
  );
  app.quit();
});
