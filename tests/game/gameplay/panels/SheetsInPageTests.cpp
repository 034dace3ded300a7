#include "game/gameplay/panels/bars/SheetsInPage.h"
#include "game/windows/look/Controls.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

struct SheetsInPage : engine::CanvasTest {};

TEST_F(SheetsInPage, ShowWhereTheyGoOnAndLeadThere) {
  engine::Node& page = add("page", {0, 0}, {300, 400}).GetNode();
  engine::Node& sheets = AddSheetsInPage(page, "Sheets");
  const auto& view = *page.FindChild("Sheets");
  const auto arrows = [&] {
    for (int i = 0; i < 10; ++i) scene.RunFrame(0.1);
    return std::pair(view.FindChild("Up")->IsActive(), view.FindChild("Down")->IsActive());
  };
  const auto addSheet = [&] { look::SetSize(look::AddBox(sheets, "Sheet").GetNode(), -1, 190); };
  addSheet();
  addSheet();
  EXPECT_EQ(arrows(), std::pair(false, false));
  addSheet();
  EXPECT_EQ(arrows(), std::pair(false, true));
  click({198, 16});
  EXPECT_EQ(arrows(), std::pair(true, false));
  click({102, 16});
  EXPECT_EQ(arrows(), std::pair(false, true));
}
