#include "game/services/texts/FillText.h"
#include "game/windows/popups/InputPopUpWindow_core.h"
#include "game/windows/popups/LoadingPopUpWindow_core.h"
#include "game/windows/popups/PopUpTemplates.h"
#include "game/windows/popups/PopUpWindowPlayerSelectIcon.h"
#include "game/windows/popups/PopUpWindowPlayerSelectIconWithTeam.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"
#include "game/windows/samples/Samples.h"

namespace game {

void AddPopUpSamples(Samples& samples) {
  const auto add = [&](std::string_view view, std::string name, std::function<void()> show) {
    samples.Add(std::string(PopUpWindow::pathToPopUpPrefabs).append(view), std::move(name),
                [show = std::move(show)](engine::Node&) { show(); });
  };
  constexpr std::string_view Message = "PopUp Window With Message";
  add(Message, "Tells", [] { PopUpWindowWithMessage::ShowCloudNotConnectToServerPopUp(); });
  add(Message, "Cannot save",
      [] { PopUpWindowWithMessage::ShowNothingSavedPopUp("/home/aurelia/.local/share/tolvarine"); });
  add(Message, "Asks", [] { PopUpWindowWithMessage::ShowExitGameConfirmPopUp([](bool) {}); });
  add(Message, "With a picture", [] {
    PopUpWindowWithMessage::Instance().Show(Translate("LKey_ChenageModeConfirmation"), [](bool) {},
                                            {.Title = Translate("LKey_ChangeMode"),
                                             .ConfrimButtonColor = NegativeConfrimButtonColor,
                                             .Icon = "ic_info",
                                             .WithMode = WidthMode::Wide});
  });
  constexpr std::string_view LongMessage = "PopUp Window With Long Message";
  add(LongMessage, "Fits", [] { PopUpWindowWithLongMessage::ShowBreakingUpdatePopUp(); });
  add(LongMessage, "Scrolled", [] {
    std::string text;
    for (const char* key : {"LKey_Starting Goods Paragraph 01", "LKey_EndGame Paragraph 01", "LKey_Houses Paragraph 01",
                            "LKey_Game Goal Paragraph 01", "LKey_Scoring Category Paragraph 01"}) {
      text += Translate(key) + "\n\n";
    }
    PopUpWindowWithLongMessage::InstanceLong().Show(text, {}, {});
  });
  add("PopUp Window With Input Field", "Asks for a name", [] {
    InputPopUpWindow_core::Instance().Show({},
                                           {.DefaultInputValue = "Aurelia", .Title = Translate("LKey_Menu_EnterName")});
  });
  add("PopUp Loading", "Waits", [] { LoadingPopUpWindow_core::Instance().Show(); });
  add("Popup ChooseSymbol", "Two colours are taken", [] {
    PopUpWindowPlayerSelectIcon::Instance().Show({true, false, true, true, true, false}, {});
  });
  add("Popup ChooseSymbolTeam", "One colour is taken", [] {
    PopUpWindowPlayerSelectIconWithTeam::Instance().Show(
        {{0, GroupColor::Red, {PlayerColor::Red}, {0}}, {1, GroupColor::Green, {}, {}}, {2, GroupColor::Blue, {}, {}}},
        {});
  });
}

}  // namespace game
