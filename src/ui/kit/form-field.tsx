/*
 * Sets a label above an input and a hint or an error below it. The label also goes down through
 * FieldLabel, where Input picks it up as its accessibility label.
 */
import { createContext, type ReactNode } from "react";
import { View } from "react-native";
import { LiveRegion } from "@/ui/primitives/live-region";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useSemantik } from "@/ui/theme/theme";
import { Txt } from "./text";

/** What the field around an input is called. */
export const FieldLabel = createContext<string | undefined>(undefined);

export interface FormFieldProps {
  label?: string;
  hint?: string;
  /**
   * A non-empty error takes the place of the hint. With null the message line is kept but empty;
   * undefined, with no hint either, leaves the line out.
   */
  error?: string | null;
  children?: ReactNode;
  className?: string;
}

export function FormField({ label, hint, error, children, className }: FormFieldProps) {
  const semantik = useSemantik();
  // The line is there before its message, so that nothing jumps when one comes.
  const reserved = hint !== undefined || error !== undefined;
  return (
    <View className={mergeClasses("gap-2", className)}>
      {label ? <Txt variant="label">{label}</Txt> : null}
      <FieldLabel value={label}>{children}</FieldLabel>
      {reserved && (
        <LiveRegion news={error} className="min-h-[18px]">
          {error || hint ? (
            <Txt variant="caption" style={error ? { color: semantik.error } : undefined}>
              {error || hint}
            </Txt>
          ) : null}
        </LiveRegion>
      )}
    </View>
  );
}
