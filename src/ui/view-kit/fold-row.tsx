import { type ReactNode, useState } from "react";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useGlas } from "@/ui/theme/theme";

/** Ends a row that unfolds something. */
export function FoldArrow({ open }: { open: boolean }) {
  const { tinte } = useGlas();
  return <Icon name={open ? "chevron-up" : "chevron-down"} size={18} color={tinte(0.6)} />;
}

export interface FoldRowProps {
  /** What stands in the row before its arrow. */
  head: ReactNode;
  /** Shown under the row while it is open. */
  children?: ReactNode;
  /** When given, the caller decides whether the row is open. */
  open?: boolean;
  onToggle?: (open: boolean) => void;
  startOpen?: boolean;
  accessibilityLabel?: string;
  className?: string;
}

/** Unfolds what stands under it. With no more than an icon and texts it is an `ActionRow` with `expanded`. */
export function FoldRow({
  head,
  children,
  open,
  onToggle,
  startOpen = false,
  accessibilityLabel,
  className,
}: FoldRowProps) {
  const [ownState, setOwnState] = useState(startOpen);
  const isOpen = open ?? ownState;
  const toggle = () => {
    setOwnState(!isOpen);
    onToggle?.(!isOpen);
  };
  return (
    <>
      <Touchable
        className={mergeClasses("min-h-12 flex-row items-center gap-3 py-2", className)}
        aria-expanded={isOpen}
        accessibilityLabel={accessibilityLabel}
        onPress={toggle}
      >
        {head}
        <FoldArrow open={isOpen} />
      </Touchable>
      {isOpen ? children : null}
    </>
  );
}
