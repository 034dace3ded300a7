// Runs the game and controls it by typed lines, which simulate a mouse, fingers, keys and a gamepad.
#include <fmt/format.h>

#include <cstdlib>
#include <exception>
#include <optional>
#include <string_view>

#include "engine/scene/Scene.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/online/client/GameServer.h"
#include "game/overlays/AddOverlays.h"
#include "game/overlays/DebugLoggerSettingsSO.h"
#include "game/program/OnlinePlay.h"
#include "game/scene/GameplayScene.h"
#include "game/shell/Application.h"
#include "tools/hands/Hands.h"

namespace {

constexpr const char* Usage = R"(Plays the running program as typed lines say.

  hands --server ADDRESS plays there from now on
        --overlays       shows the frames in a second and the developers' log, and F12 saves a picture
        --picture-size 2 which is twice as large as the screen
        --moves          tells when each action comes to the screen, and the slowest frame since the last one
        --errors         fails every 601 frames, to see what becomes of errors
        --log AI,MODEL   prints only these lines of the developers' log (not in a Release build)

)";

// Holds the switches that can act only once there is a scene. `--server` and `--log` aren't here,
// since they take effect while they're read.
struct Options {
  bool Overlays = false;
  bool Errors = false;
  bool Moves = false;
  int PictureSize = 1;
};

/// Reads the arguments of the program. Returns nullopt if they're wrong.
std::optional<Options> read(int count, char** words) {
  Options options;
  for (int index = 1; index < count; ++index) {
    const std::string_view word = words[index];
    // An option that needs a value but stands last matches no branch that asks for this, so it
    // ends in the last one and counts as wrong.
    const bool hasValue = index + 1 < count;
    if (word == "--overlays") {
      options.Overlays = true;
    } else if (word == "--errors") {
      options.Errors = true;
    } else if (word == "--moves") {
      options.Moves = true;
    } else if (word == "--server" && hasValue) {
      // `++index` steps over the value, so that it isn't read as the next option.
      if (!game::online::ChooseGameServer(words[++index])) return std::nullopt;
    } else if (word == "--picture-size" && hasValue) {
      options.PictureSize = std::atoi(words[++index]);
    } else if (word == "--log" && hasValue) {
      game::DebugLoggerSettingsSO::Of(words[++index]).Apply();
    } else {
      return std::nullopt;
    }
  }
  return options;
}

}  // namespace

int main(int count, char** words) {
  try {
    const auto options = read(count, words);
    if (!options) {
      // Wrong arguments print both help texts and still count as success.
      fmt::print("{}{}", Usage, HandsUsage);
      return EXIT_SUCCESS;
    }
    // The templates are filled before they're moved into the program; nothing may be added to
    // `scenes` after that.
    engine::Templates scenes;
    game::AddGameplayScene(scenes);
    game::AddOnlinePlay(scenes);
    game::Application program(std::move(scenes));
    auto& scene = engine::Scene::Current();
    ShowHands(scene);
    if (options->Overlays) game::AddOverlays(scene, options->PictureSize);
    if (options->Moves) TellMoves(scene);
    if (options->Errors) game::AddErrors(scene);
    // Comes after ShowHands, or a line that names a node could ask before anybody answers. Lines
    // may arrive before Run: their events wait in SDL's queue.
    ObeyTypedLines();
    program.Run();
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return EXIT_FAILURE;
  }
  // Saves the settings that were changed last.
  game::SaveDataHandler_core::SetInstance(nullptr);
  // The program object is already destroyed here, at the end of the try block. Nothing is cleaned
  // up after this call, so whatever has to be saved must be saved before it.
  EndWhileObeying();
}
