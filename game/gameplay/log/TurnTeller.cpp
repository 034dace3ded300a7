#include "game/gameplay/log/TurnTeller.h"

#include <algorithm>

#include "engine/scene/Scene.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/animations/AnimationsManager.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/IHintController.h"
#include "game/gameplay/controller/panels/IPauseMenuController.h"
#include "game/gameplay/log/history/TurnReader.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"

namespace game {

namespace {

/// In the first ones everything is new.
constexpr int32_t FirstGames = 3;
/// To find the line, and to read it.
constexpr double TimePerSentence = 0.6;
constexpr double TimePerLetter = 0.045;
/// No longer, or the game would take it for an animation that hangs.
constexpr double LongestTime = 6;
/// So many fit into the bar.
constexpr size_t MostSentences = 2;

}  // namespace

void TurnTeller::OnStarted() {
  controller = GetScene().Find<GameplayController>();
  if (!controller) return;
  Listen(controller->OnOpponentActionMade, [this](const ActionInfo&) { tell(); });
  Listen(GetNode().FindAbove<ViewControllersManager>()->PauseMenuController().RequestReplay,
         [this] { isReplayWanted = true; });
}

void TurnTeller::tell() {
  const auto& model = GameOf(*this);
  if (model.GameModeType() == GameModeType::Tutorial) return;
  isReplayWanted = isReplayWanted && controller->ProceedingReplay();
  // The price completes a sentence.
  if (IsOneOf<PayGoodsE, PayCoinsE, GainGoodE, GainCoinsE>(model.GetCurrentExpectedComponentType(-1))) return;
  std::vector<std::string> sentences;
  for (LogRow& row : ReadRunningTurn(model)) sentences.push_back(std::move(row.Text));
  // The last words of a turn stay until the next one has some.
  if (sentences.empty() || sentences == told) return;

  double time = 0;
  for (auto it = std::ranges::mismatch(sentences, told).in1; it != sentences.end(); ++it) {
    time += TimePerSentence + TimePerLetter * static_cast<double>(WithoutTags(*it).size());
  }
  std::string text;
  for (size_t i = sentences.size() - std::min(sentences.size(), MostSentences); i < sentences.size(); ++i) {
    text += (text.empty() ? "" : "\n") + sentences[i];
  }
  told = std::move(sentences);
  auto& bar = GetNode().FindAbove<ViewControllersManager>()->HintController();
  bar.Setup(text, "");
  bar.Show();
  auto* animations = GetScene().Find<AnimationsManager>();
  if (animations && isWaitingForReader()) {
    animations->Play(engine::Later(engine::Seconds(std::min(time, LongestTime)), [] {}));
  }
}

bool TurnTeller::isWaitingForReader() const {
  if (isReplayWanted) return true;
  const auto& settings = GlobalPrefs_core::Instance();
  // Online, the others don't wait either.
  return GameOf(*this).GameNetworkMode() == GameNetworkMode::Local && settings.NumberOfStartedGames() <= FirstGames &&
         settings.AnimationTimeScale.Get() <= 1 && !settings.SkipOppnentsAnimations.Get();
}

}  // namespace game
