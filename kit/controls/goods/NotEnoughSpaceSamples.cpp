#include "game/gameplay/goods/payment/PaymentSamples.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/samples/Samples.h"
#include "kit/controls/ControlSamples.h"
#include "kit/controls/goods/NotEnoughSpaceViewController.h"

namespace game {

void AddNotEnoughSpaceSamples(Samples& samples) {
  constexpr std::string_view NoSpace = "Widgets/Not enough space";
  samples.AddView(std::string(NoSpace), AddNotEnoughSpaceWindow);
  samples.Add(
      NoSpace, "One fits",
      {.Expects = engine::ComponentTypes::Of<GainGoodE>(),
       .Round = 4,
       .When = [](const ReadableGame& game) { return game.GetBetterList<GainGoodE>(game.GetExpected(0)).size() > 1; },
       .Seats = 4,
       .Change = FillStorehouse},
      [](engine::Node& view) {
        auto& window = *view.FindBelow<NotEnoughSpaceViewController>(engine::Search::All);
        window.ToSelectLeft = 1;
        window.Open(false);
        window.Goods->Child(1).Find<GoodToggle>()->SetOn(true);
      });
}

}  // namespace game
