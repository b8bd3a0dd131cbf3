export const buildInfo = {
  zwenv: "production",
  environment: "production",
  hash: "0x0",
  datetime: 0,
  author: "",
  vcs: { branch: "", head: "", comment: "", author: "", date: "" },
  version: "3.31.0",
  sandbox: "",
  publicPath: "",
  freezePath: "_",
  versionPath: "_/0x0",
};
