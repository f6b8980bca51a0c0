/** Tests set the address of their own backend before they load the client. */
export const settings = {
  backendUrl: process.env.LOBBIT_BACKEND_URL ?? "http://127.0.0.1:1",
  backendKey: process.env.LOBBIT_BACKEND_KEY ?? "lobbit-local",
  reviewAccountEmail: "review@lobbit.example",
  publisher: {
    makers: "Ada & Bo",
    contactMail: "hallo@lobbit.example",
    appStoreId: "1",
    testerGroup: "tester",
    androidPackage: "app.lobbit",
  },
  federation: { site: "https://verband.lobbit.example", portal: "https://portal.lobbit.example" },
};
