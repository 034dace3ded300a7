#pragma once

#include <string>
#include <vector>

#include "engine/interface/Control.h"

namespace engine {

class Label;
class PictureView;
struct Picture;

/// Shows one of several options, and all of them in a list while it is open.
class DropDown : public Control, public PointerClickHandler, public SubmitHandler, public CancelHandler {
public:
  struct Option {
    std::string Text;
    const Picture* Icon = nullptr;
  };

  const std::vector<Option>& Options() const { return options; }
  void SetOptions(std::vector<Option> value);
  void AddOption(Option option);
  /// Place of the chosen option.
  int Value() const { return value; }
  void SetValue(int wanted) { set(wanted, true); }
  void SetValueQuietly(int wanted) { set(wanted, false); }
  Event<void(int value)> Changed;

  /// Where the chosen option is seen.
  void SetCaption(const Ref<Label>& text, const Ref<PictureView>& icon = {});
  /// The list is a child "Dropdown List" of this element. Its builder makes the nodes "Viewport/Content" below it. The
  /// other one makes each entry: a Toggle and a Label, and where options have pictures, a child "Icon".
  void SetBuilders(Builder list, Builder entry);

  bool IsOpen() const { return static_cast<bool>(list); }
  void Open();
  void Close();
  Event<void()> Opened;

  void OnPointerClick(Pointer& pointer) override;
  void OnSubmitted() override;
  void OnCancelled() override { Close(); }

protected:
  void OnDisabled() override;

private:
  void set(int wanted, bool tell);
  void showChosen();
  void addEntries(Node& content);
  void addBlocker();
  void fitList(Rectangle& shown);

  std::vector<Option> options;
  int value = 0;
  Ref<Label> captionText;
  Ref<PictureView> captionIcon;
  Builder buildList;
  Builder buildEntry;
  Ref<Node> list;
  Ref<Node> blocker;
};

}  // namespace engine
