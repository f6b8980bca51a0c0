/*
 * Lays out the profile form and decides which question comes before saving. Fields, photo and
 * saving live in the form hook; this component holds just the sheet that is open. Pressing save
 * validates first, then either asks how far a new name should reach or saves at once. When the
 * hook reports success, the effect leaves the screen.
 */
import { useRouter } from "expo-router";
import { useEffect, useState } from "react";
import { useT } from "@/i18n/provider";
import { useAuth } from "@/session/use-auth";
import { GlassCTA } from "@/ui/glass/glass-cta";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Question } from "@/ui/kit/question";
import { Sheet } from "@/ui/kit/sheet";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { DiscardQuestion } from "@/ui/view-kit/discard-question";
import { FormFooter } from "@/ui/view-kit/form";
import { backOr } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { AvatarButton } from "./avatar-button";
import { FederationRows } from "./federation-rows";
import { type OwnProfile, type ProfileFields, useProfileForm } from "./use-profile-form";

/**
 * Gets the loaded profile as its props and passes them on whole, as the hook takes the same shape.
 */
export function ProfileForm(own: OwnProfile) {
  const t = useT();
  const { displayName } = useAuth();
  const form = useProfileForm(own);
  const router = useRouter();
  const isStillHere = useStillHere();
  // After the question below has stepped aside.
  useEffect(() => {
    // `isSaved` also switches `canLose` off in the same render, so the discard question no longer
    // holds the user back when this effect runs. The check covers a user who has left while the
    // save was under way.
    if (form.isSaved && isStillHere()) backOr(router, "/profile");
  }, [form.isSaved]);
  // One value for both sheets, so they can't be open together.
  const [sheet, setSheet] = useState<"photo" | "rename" | null>(null);
  const closeSheet = () => setSheet(null);

  const save = () => {
    // With a blank name nothing is sent, and the field shows its error.
    if (!form.validate()) return;
    // The question appears when the trimmed name differs from the loaded one. Without a rename
    // there are no local entries to carry over, hence false.
    if (form.isRenamed) setSheet("rename");
    else void form.performSave(false);
  };
  // Both answers save; they differ in whether the entries on this device take the new name.
  // Closing the question without an answer saves nothing.
  const saveRenamed = (renameLocal: boolean) => {
    closeSheet();
    void form.performSave(renameLocal);
  };

  return (
    <DetailScreen
      title={t("profile.editProfile")}
      fallback="/profile"
      keyboard
      footer={
        <FormFooter>
          <PrimaryButtonVA label={t("common.save")} loading={form.isSaving} onPress={save} />
        </FormFooter>
      }
    >
      <AvatarButton
        name={displayName}
        uri={form.photo ?? own.profil.avatar_url}
        isNew={form.photo !== null}
        onPress={() => setSheet("photo")}
      />
      <Fields {...form.fields} change={form.change} isNameMissing={form.isNameMissing} />
      <FederationRows />

      <Sheet
        open={sheet === "photo"}
        onClose={closeSheet}
        title={t("profile.changePhoto")}
        actions={[
          {
            label: t("compose.camera"),
            icon: "camera-outline",
            // Picking changes the preview alone; the upload waits for save.
            onPress: () => void form.changePhoto("camera"),
          },
          {
            label: t("compose.gallery"),
            icon: "image-outline",
            onPress: () => void form.changePhoto("library"),
          },
        ]}
      />
      <Question
        open={sheet === "rename"}
        onClose={closeSheet}
        title={t("profile.renameTitle")}
        body={t("profile.renameBody", { name: form.fields.name.trim() })}
      >
        <GlassCTA label={t("profile.renameBoth")} onPress={() => saveRenamed(true)} />
        <GlassCTA quiet label={t("profile.renameProfileOnly")} onPress={() => saveRenamed(false)} />
      </Question>
      <DiscardQuestion hasChanges={form.canLose} />
    </DetailScreen>
  );
}

/**
 * Used for the input's limit and for the counter, so the two agree: 120 characters show as
 * "120/280".
 */
const MAX_BIO = 280;

interface FieldsProps extends ProfileFields {
  /**
   * Takes just the fields that changed; the rest keep their values.
   */
  change: (part: Partial<ProfileFields>) => void;
  isNameMissing: boolean;
}

/**
 * Controlled inputs: each keystroke goes up through `change` and comes back as a value. Spaces at
 * the ends stay while typing and count towards the limits, as trimming happens on save.
 */
function Fields({ name, club, bio, change, isNameMissing }: FieldsProps) {
  const t = useT();
  return (
    <Panel className="gap-3">
      <FormField
        label={t("auth.displayNameLabel")}
        error={isNameMissing ? t("profile.nameRequired") : undefined}
      >
        <Input
          value={name}
          onChangeText={(next) => change({ name: next })}
          error={isNameMissing}
          maxLength={30}
          placeholder={t("auth.displayNamePlaceholder")}
          autoComplete="name"
        />
      </FormField>
      <FormField label={t("profile.homeClub")}>
        <Input
          value={club}
          onChangeText={(next) => change({ club: next })}
          maxLength={80}
          placeholder={t("profile.clubPlaceholder")}
        />
      </FormField>
      <FormField label={t("profile.bio")} hint={`${bio.length}/${MAX_BIO}`}>
        <Input
          value={bio}
          onChangeText={(next) => change({ bio: next })}
          maxLength={MAX_BIO}
          placeholder={t("profile.bioPlaceholder")}
          multiline
          numberOfLines={3}
          className="min-h-24 web:resize-none"
          textAlignVertical="top"
        />
      </FormField>
    </Panel>
  );
}
