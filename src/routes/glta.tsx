export { GltaAccount as default } from "@/glta/link/glta-account";
