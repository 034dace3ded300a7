#pragma once

#include <string>
#include <vector>

#include "engine/interface/Control.h"

namespace engine {

class Label;
class PictureView;
struct Picture;

/// A control that shows the chosen one of several options, and all options in a list while it is open.
class DropDown : public Control, public PointerClickHandler, public SubmitHandler, public CancelHandler {
public:
  struct Option {
    std::string Text;
    const Picture* Icon = nullptr;
  };

  const std::vector<Option>& Options() const { return options; }
  void SetOptions(std::vector<Option> value);
  void AddOption(Option option);
  /// Index of the chosen option.
  int Value() const { return value; }
  void SetValue(int wanted) { set(wanted, true); }
  void SetValueQuietly(int wanted) { set(wanted, false); }
  Event<void(int value)> Changed;

  /// Sets the label and picture that show the chosen option.
  void SetCaption(const Ref<Label>& text, const Ref<PictureView>& icon = {});
  /// Sets how the opened list is built. `list` fills the child "Dropdown List" of this element, and has to make the
  /// nodes "Viewport/Content" there. `entry` builds each entry: a Toggle and a Label, and for options with pictures a
  /// child "Icon".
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
