#include <gmock/gmock.h>

#include "engine/graphics/Picture.h"
#include "engine/interface/PictureView.h"
#include "engine/scene/Scene.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/localization/ChangeCase.h"
#include "game/localization/Localize.h"
#include "game/localization/TextWithIcon_Core.h"
#include "tests/engine/storage/FailingDisk.h"

using namespace game;
using testing::ElementsAre;

namespace {

class LocalizedTexts : public testing::Test {
protected:
  LocalizedTexts() { SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path())); }
  ~LocalizedTexts() override {
    scene.Clear();
    SaveDataHandler_core::SetInstance(nullptr);
  }

  /// Adds a label with a component that fills it, and starts both.
  template <typename T>
  T& add(
      std::string_view text, const std::function<void(T&)>& prepare = [](T&) {}) {
    engine::Node& node = scene.AddRoot("text", [&](engine::Node& made) {
      made.Add<engine::Label>().SetText(text);
      prepare(made.Add<T>());
    });
    scene.RunFrame(0);
    return *node.template Find<T>();
  }
  static const std::string& shown(const engine::Component& component) {
    return component.GetNode().Find<engine::Label>()->Text();
  }

  const engine::TemporaryFolder folder;
  engine::Scene scene;
};

}  // namespace

TEST_F(LocalizedTexts, FollowTheLanguageAtOnce) {
  auto& cancel = add<Localize>("Core_Cancel");
  auto& hidden = add<Localize>("Core_Next");
  hidden.GetNode().SetActive(false);
  EXPECT_EQ(shown(cancel), "Cancel");

  GlobalPrefs_core::Instance().SetLanguage(Language::German);
  EXPECT_EQ(shown(cancel), "Abbrechen");
  hidden.GetNode().SetActive(true);
  EXPECT_EQ(shown(hidden), "Weiter");

  cancel.SetKey("Core_Back");
  EXPECT_EQ(shown(cancel), "Zurück");
}

TEST_F(LocalizedTexts, LeaveALabelWithoutAKeyAlone) {
  auto& fixed = add<Localize>("1234", [](Localize& text) { text.UseTextComponentValueIfLocalizeKeyEmpty = false; });
  EXPECT_EQ(shown(fixed), "1234");
}

TEST_F(LocalizedTexts, DifferByPlatform) {
  auto& text = add<PlatformDependentLocalize_core>("Yes", [](PlatformDependentLocalize_core& text) {
    text.Exceptions = {{PlatformType::Steam, "Core_Back"}, {PlatformType::GooglePlay, "Core_Next"}};
  });
  EXPECT_EQ(shown(text), "Next");
}

TEST_F(LocalizedTexts, JoinSeveralKeys) {
  auto& two = add<TwoStringLocalize>("Yes", [](TwoStringLocalize& text) {
    text.SecondStringColor = {1, 0.5F, 0, 1};
    text.StringFormatType = StringFormatType::Upper;
  });
  two.SetKey("Yes", "No");
  EXPECT_EQ(shown(two), "YES<color=#FF7F00FF> NO</color>") << "tags are no text";

  const auto values = [](LocalizeMultiple& text) { text.Values = {{"Salt", true}, {"3", false}}; };
  EXPECT_EQ(shown(add<LocalizeMultiple>("", values)), "Salt3");
  EXPECT_EQ(shown(add<LocalizeMultiple>("",
                                        [&](LocalizeMultiple& text) {
                                          values(text);
                                          text.FormatedPattern = {"{0}: {1} {2}", false};
                                        })),
            "Salt: 3 {2}");
}

TEST(ChangeCase, KnowsAllAlphabets) {
  EXPECT_EQ(ChangeCase("Größe, élan, żółw, Игра <icon=ic_a>", StringFormatType::Upper),
            "GRÖßE, ÉLAN, ŻÓŁW, ИГРА <icon=ic_a>");
  EXPECT_EQ(ChangeCase("ŻÓŁW 3 < 4", StringFormatType::Lower), "żółw 3 < 4");
}

TEST_F(LocalizedTexts, HoldPicturesInTheirLines) {
  auto& node = scene.AddRoot("text", [](engine::Node& made) {
    made.Add<TextWithIcon_Core>().SetText("Pay 2 <icon=ic_good_brick_small> , 1 < icon = ic_good_food_small > now");
  });
  auto& text = *node.Find<TextWithIcon_Core>();
  text.ForbidIconAtStartOfLine(true);
  EXPECT_EQ(text.GetIconTransforms().size(), 2U);
  text.SetIconColor(1, {1, 0, 0, 1});
  text.SetIconColor(2, {1, 0, 0, 1});
  text.SetIconColor(-1, {1, 0, 0, 1});
  EXPECT_EQ(text.Layout().Boxes()[0].Tint, glm::vec4(1));
  EXPECT_EQ(text.Layout().Boxes()[1].Tint, glm::vec4(1, 0, 0, 1));
  text.SetText("Free");
  EXPECT_EQ(text.GetText(), "Free");
  EXPECT_TRUE(text.GetIconTransforms().empty());
  text.SetText("Plays <icon=ic_card>\u00A0Mercator for 5 <icon=ic_coin>");
  EXPECT_EQ(text.Text(), "Plays <icon=ic_card>\u00A0Mercator for 5\u00A0<icon=ic_coin>");
}
