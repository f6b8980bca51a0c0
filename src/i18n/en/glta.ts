/*
 * Holds the English texts for a personal GLTA page and for a delayed prompt to link the official
 * profile.
 */
import type { glta as de } from "@/i18n/de/glta";

/**
 * deferredPromptBody tells the user that the details are pre-filled, so it fits only where the
 * entries from setup are carried over.
 */
export const glta: typeof de = {
  title: "My GLTA",
  worldTourLink: "View the World Tour",
  booked: "Your booked tournaments",
  bookedEmpty: "No tournament booked for {disc} yet.",
  deferredPromptTitle: "Link your GLTA profile now?",
  deferredPromptBody:
    "You wanted to link your official GLTA profile — your details from setup are pre-filled.",
  deferredPromptLater: "Later",
};
