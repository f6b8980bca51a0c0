import { Text, View } from "react-native";

export function NotAvailable() {
  return (
    <View>
      <Text>…</Text>
    </View>
  );
}
