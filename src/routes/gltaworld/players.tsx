export { GltaSpielerSucheWeiterleitung as default } from "@/players/search/glta-search-redirect";
