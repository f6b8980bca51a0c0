/*
 * English texts for writing a post, with optional match, court, friends and photo.
 */
import type { compose as de } from "@/i18n/de/compose";

/**
 * photoDeniedTitle and photoDeniedBody form one message although they stand apart here.
 * createCourt shows the typed {name}, while createCourtShort does without it.
 */
export const compose: typeof de = {
  title: "New post",
  captionPlaceholder: "Say something about the match…",
  alsKarte: "Posted as a result card with score, stats and rating.",
  gepostet: "posted",
  camera: "Camera",
  gallery: "Gallery",
  photoDeniedTitle: "No access",
  court: "Court",
  courtPlaceholder: "Search or add a court…",
  createCourt: "Create “{name}”",
  createCourtShort: "Create",
  tagFriends: "Tag friends",
  visibility: "Visibility",
  visPublic: "Public",
  post: "Post",
  attachMatch: "Attach a match",
  noMatch: "Post without a match",
  photoDeniedBody: "Lobbit can’t access your camera or photos. Allow access in your device settings.",
};
