/*
 * Shows the app's name on an otherwise empty white page.
 */
import { Text, View } from "react-native";

export default function Start() {
  return (
    <View className="flex-1 bg-white">
      <Text className="text-xl">Lobbit</Text>
    </View>
  );
}
