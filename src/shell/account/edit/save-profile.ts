import { uploadAvatar } from "@/backend/pictures";
import { updateMyProfile } from "@/backend/profiles";
import { singleSpaced } from "@/common/single-spaced";
import { upsertPerson } from "@/store/people";
import { setDisplayName } from "../../sign-in/names";
import { refreshAvatar } from "../../sign-in/session-state";
import { renameSelfInLocalData } from "./rename-self";

export interface ProfileChange {
  oldName: string;
  name: string;
  club: string;
  bio: string;
  /** A picture on the device that is to become the profile's. */
  photo: string | null;
  /** Whether the user's entries on this device follow a new name. */
  renameLocal: boolean;
  /** The official ITN, which then also counts on this device. */
  itn: number | null;
}

/** Writes one thing after the other; what was written before a failure stays. */
export async function saveProfile(
  change: ProfileChange,
  onPhotoStored: (url: string) => void,
): Promise<void> {
  const name = singleSpaced(change.name);
  const oldName = change.oldName.trim();
  if (change.photo) {
    onPhotoStored(await uploadAvatar(change.photo));
    await refreshAvatar();
  }
  await updateMyProfile({ home_club: change.club.trim() || null, bio: change.bio.trim() || null });
  if (name !== oldName) {
    await setDisplayName(name);
    if (change.renameLocal) await renameSelfInLocalData(oldName, name);
  }
  if (change.itn !== null) await upsertPerson(name, { itn: change.itn });
}
