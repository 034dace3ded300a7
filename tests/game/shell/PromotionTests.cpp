/*
 * Checks how the main menu offers other games, first without a server and then with a fake one.
 * The plain menu tests rely on the local list, whose pictures are sprites of the program, and on a
 * picker that is built by hand. The test with a server goes step by step: it answers the request
 * for the list, opens the window through the button, answers the requests for pictures, and then
 * looks at the window and the stored files.
 */
#include "engine/graphics/Jpeg.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/web/CrosspromotionManager_core.h"
#include "game/shell/promotions/MainMenuSeeOurOtherGames.h"
#include "game/shell/promotions/PromotionWindow.h"
#include "tests/engine/network/FakeHttpClient.h"
#include "tests/game/shell/MenuTest.h"

using namespace game;

namespace {

// A base of its own, listed before MenuTest, so that the client exists before the menu is built
// and outlives it. The manager is given its address.
struct MakersServer {
  engine::FakeHttpClient http;
};

/// The main menu of a program with a server for promotions.
struct PromotionTest : MakersServer, MenuTest {
  PromotionTest()
      : MenuTest([this](engine::Templates&) {
          scene.AddRoot("Promotions", [this](engine::Node& node) {
            auto& manager = node.Add<CrosspromotionManager_core>();
            manager.Http = &http;
            manager.Address = "https://maker.example";
          });
        }) {}
};

}  // namespace

TEST_F(MenuTest, NothingIsSaidOfOtherGamesWithoutAServer) {
  EXPECT_FALSE(find<MainMenuSeeOurOtherGames>().SeeOurOtherGamesButton->GetNode().IsActive());
  auto& manager = CrosspromotionManager_core::Instance();
  for (const auto& info : manager.GetCurrentPromotionInfo().PromotionsList) {
    EXPECT_TRUE(SpritesManager_core::FindSprite(info.MainImageURL)) << info.GameTitle;
    EXPECT_TRUE(SpritesManager_core::FindSprite(info.IconURL)) << info.GameTitle;
  }
  EXPECT_EQ(manager.DataSource(), CrossPromotionDataSource::LOCAL);
}

TEST_F(MenuTest, APickerHoldsOnlyGamesWithAPicture) {
  PromotionWindow_core* window = nullptr;
  menu->GetNode().AddChild("Cards", [&](engine::Node& node) {
    engine::Rectangle::Of(node).Stretch();
    window = &node.Add<PromotionWindow_core>();
    window->PromotionalListElementTemplate = find<PromotionWindow>().PromotionalListElementTemplate;
    engine::Node& row = node.AddChild("Row");
    engine::Rectangle::Of(row);
    window->PromotionsListContainer = row;
    auto& scrolled = node.Add<engine::ScrollView>();
    scrolled.SetContent(row);
    window->PromotionsPicker = node.Add<HorizontalPicker>();
    window->PromotionsPicker->ScrollRect = scrolled;
  });
  auto& picker = *window->PromotionsPicker;
  ASSERT_EQ(picker.ElementsCount(), 4);
  auto& third = *window->GetNode().FindAllBelow<PromotionalListElement>()[2];
  third.Button->Clicked();
  EXPECT_EQ(picker.CurrentElement(), &third.GetNode());
  // Losing its picture takes this element out of the picker, which leaves 4 - 1 = 3. The choice is
  // compared by node, because an index could shift when an earlier element goes.
  window->GetNode().FindBelow<PromotionalListElement>()->Setup({.GameTitle = "Without a picture"});
  EXPECT_EQ(picker.ElementsCount(), 3);
  EXPECT_EQ(picker.CurrentElement(), &third.GetNode());
}

TEST_F(PromotionTest, GamesOfTheServerAreShownOnceTheirPicturesAreHere) {
  const auto& button = find<MainMenuSeeOurOtherGames>().SeeOurOtherGamesButton->GetNode();
  EXPECT_FALSE(button.IsActive());
  http.Answer({200, R"({"PromotionsList": [
      {"GameTitle": "Broken", "MainImageURL": "https://maker.example/broken.png", "GameDescription": null},
      {"GameTitle": "Sly", "MainImageURL": "https://maker.example/SAVE_01.gam", "CrossPromoType": 2},
      {"GameTitle": "Plain", "MainImageURL": "https://maker.example/plain.jpg"}]})",
               ""});
  wait();
  ASSERT_TRUE(button.IsActive());
  clickOn(button);
  ASSERT_EQ(openWindow(), "Promotions ");

  const auto picture = engine::WriteJpeg(engine::Image({8, 8}));
  // Answers go out in the order of the list: Broken gets text that is no picture, while Sly and
  // Plain get a real JPEG. Hence Broken is missing from the expected names.
  for (const auto& body : {std::string("no picture"), picture, picture}) http.Answer({200, body, ""});
  wait();
  std::string seen;
  for (const auto* element : scene.FindAll<PromotionalListElement>()) {
    // Elements without a picture can still be in the scene, so their opacity tells whether they
    // are shown.
    if (element->CanvasGroup->Alpha() == 1) seen += element->PromotionInfo().GameTitle + " ";
  }
  EXPECT_EQ(seen, "Sly Plain ");
  EXPECT_EQ(find<PromotionWindow>().GameTitleText->Text(), "Sly");

  // Names from the server can't refer to files of the program, like saved games.
  const auto isStored = [](std::string_view url) {
    return std::filesystem::exists(*SaveDataHandler_core::Instance().GetPathForDownload(url));
  };
  EXPECT_TRUE(isStored("https://maker.example/plain.jpg"));
  // Sly is shown above although no file is found for its picture, so showing doesn't depend on
  // storing.
  EXPECT_FALSE(isStored("https://maker.example/SAVE_01.gam"));
}
