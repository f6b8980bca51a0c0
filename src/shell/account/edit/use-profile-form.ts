/*
 * Holds the state of the profile form from the loaded values to the finished save. Edits are
 * compared with the values at the start, which tells whether the name changed and whether leaving
 * would lose something. The caller validates before it saves.
 */
import { useState } from "react";
import type { Profile } from "@/backend/profiles";
import { useT } from "@/i18n/provider";
import { tellFailure } from "@/loading/tell-failure";
import type { PhotoSource } from "@/platform/photos";
import { useAuth } from "@/session/use-auth";
import { askForPhoto } from "@/ui/ask-for-photo";
import { saveProfile } from "./save-profile";

export interface ProfileFields {
  name: string;
  club: string;
  bio: string;
}

export interface OwnProfile {
  profil: Profile;
  /** The official one. */
  itn: number | null;
  onPhotoStored: (url: string) => void;
}

/**
 * Spaces at the ends make no difference, so "TC Au " counts as unchanged beside "TC Au". Capitals
 * do.
 */
const isSame = (a: string, b: string): boolean => a.trim() === b.trim();

export function useProfileForm({ profil, itn, onPhotoStored }: OwnProfile) {
  const t = useT();
  const { displayName } = useAuth();
  // The account may have the new name although saving failed later: another try then still knows the old one.
  const [loaded] = useState<ProfileFields>({
    name: displayName,
    club: profil.home_club ?? "",
    bio: profil.bio ?? "",
  });
  const [fields, setFields] = useState(loaded);
  const [photo, setPhoto] = useState<string | null>(null);
  const [isNameMissing, setNameMissing] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const [isSaved, setSaved] = useState(false);
  const isRenamed = !isSame(fields.name, loaded.name);

  const change = (part: Partial<ProfileFields>) => {
    setFields((before) => ({ ...before, ...part }));
    // Typing in the name takes the error away, even if the name is still blank; the next
    // validation brings it back.
    if (part.name !== undefined) setNameMissing(false);
  };

  const changePhoto = async (source: PhotoSource) => {
    const picked = await askForPhoto(source, t);
    // Without a picked photo the earlier choice stays.
    if (picked) setPhoto(picked);
  };

  const validate = (): boolean => {
    const isValid = fields.name.trim() !== "";
    setNameMissing(!isValid);
    return isValid;
  };

  /** `renameLocal` lets the user's entries on this device follow the new name. */
  const performSave = async (renameLocal: boolean) => {
    // A second press during a save does nothing.
    if (isSaving) return;
    setSaving(true);
    try {
      await saveProfile({ ...fields, oldName: loaded.name, photo, renameLocal, itn }, (url) => {
        onPhotoStored(url);
        // The upload is done at this point. Forgetting the photo keeps another try after a later
        // failure from uploading it again.
        setPhoto(null);
      });
    } catch (error) {
      // Reset only on failure, which frees the button for another try; after success it stays busy
      // until the screen closes.
      setSaving(false);
      await tellFailure(error, t);
      return;
    }
    setSaved(true);
  };

  const hasChanges =
    !!photo || isRenamed || !isSame(fields.club, loaded.club) || !isSame(fields.bio, loaded.bio);
  return {
    fields,
    change,
    photo,
    changePhoto,
    isNameMissing,
    isRenamed,
    isSaving,
    isSaved,
    canLose: hasChanges && !isSaved,
    validate,
    performSave,
  };
}
