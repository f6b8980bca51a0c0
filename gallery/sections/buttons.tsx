/*
 * Shows the app bar, the buttons and the icon buttons in their variants and states. A single
 * loading flag ties them together: the handlers flip it, and the large buttons, one for each
 * variant, display it.
 */
import { useState } from "react";
import { AppBar } from "@/ui/kit/app-bar";
import { Button, type ButtonVariant } from "@/ui/kit/button";
import { IconButton } from "@/ui/kit/icon-button";
import { Specimen } from "../specimen";

/**
 * Feeds both the large and the small row. The type refuses a name that is no variant, but does not
 * notice when one is left out.
 */
const VARIANTS: ButtonVariant[] = ["primary", "dark", "outline", "danger", "ghost"];

export function Buttons() {
  // The small buttons, the icons and the app bar do not read this flag, so they can still switch
  // it off while the large ones are loading.
  const [loading, setLoading] = useState(false);
  const toggle = () => setLoading((now) => !now);
  return (
    <>
      <Specimen title="AppBar">
        <AppBar title="Neues Match" onClose={toggle} />
        <AppBar
          wordmark
          right={<IconButton name="bell-outline" accessibilityLabel="Inbox" onPress={toggle} />}
        />
      </Specimen>
      <Specimen title="Button">
        {VARIANTS.map((variant) => (
          <Button
            key={variant}
            variant={variant}
            label={`Match ${variant}`}
            icon="tennis"
            loading={loading}
            onPress={toggle}
          />
        ))}
        <Button label="Disabled" disabled />
        <Button label="Ergebnis veröffentlichen" onPress={toggle} />
      </Specimen>
      <Specimen title="Button sm" row>
        {VARIANTS.map((variant) => (
          <Button key={variant} variant={variant} size="sm" icon="refresh" label={variant} onPress={toggle} />
        ))}
        <Button size="sm" label="Busy" loading />
      </Specimen>
      <Specimen title="IconButton" row>
        <IconButton name="close" accessibilityLabel="Close" onPress={toggle} />
        <IconButton name="share-variant" accessibilityLabel="Share" onPress={toggle} />
        <IconButton name="delete-outline" accessibilityLabel="Delete" disabled />
      </Specimen>
    </>
  );
}
