/*
 * Drives a text field with simulated clicks, keys, typed text and input method events, and checks
 * its text, caret, label and clipboard. The helpers play an event and then run a frame, in which
 * the field handles it. The field must be clicked or selected before it accepts typing. Callbacks
 * append to one string, so a test can compare what was reported and in which order.
 */
#include <fmt/format.h>

#include "CanvasTest.h"
#include "engine/interface/CaretView.h"
#include "engine/interface/Clipboard.h"
#include "engine/interface/Label.h"
#include "engine/interface/TextField.h"

using namespace engine;

namespace {

struct TextFieldTest : CanvasTest {
  Graphic& frame = add("field", {100, 100}, {200, 40});
  Graphic& placeholder = add(frame.GetNode(), "placeholder", {0, 0}, {200, 40});
  Label& label = frame.GetNode().AddChild("text").Add<Label>();
  TextField& field = frame.GetNode().Add<TextField>();
  std::string heard;

  TextFieldTest() {
    label.GetRectangle().Stretch();
    label.Restyle([](TextStyle& style) { style.Wraps = false; });
    field.SetLabel(label);
    field.SetPlaceholder(placeholder);
    field.Listen(field.Changed, [this](const std::string& text) { heard += "changed:" + text + " "; });
    field.Listen(field.Submitted, [this](const std::string& text) { heard += "submit:" + text + " "; });
    field.Listen(field.EditEnded, [this](const std::string& text, TextField::End how) {
      // Indexed by the value of End, so the order must match that of the enum.
      constexpr const char* Ways[] = {"submitted", "cancelled", "left"};
      heard += fmt::format("{}:{} ", Ways[static_cast<int>(how)], text);
    });
  }
  void type(std::string text) {
    scene.Service<Input>().Play(TextEvent{.Text = std::move(text)});
    scene.RunFrame(0.01);
  }
  // Gives only the symbol and no physical key, since these shortcuts go by the letter.
  void command(SDL_Keycode symbol) {
    scene.Service<Input>().Play(KeyEvent{.Symbol = symbol, .Modifiers = KMOD_LCTRL});
    scene.RunFrame(0.01);
  }
  // The search result is used unchecked, so a CaretView must already exist below the label.
  const CaretView& caret() { return *label.GetNode().FindBelow<CaretView>(); }
};

}  // namespace

TEST_F(TextFieldTest, AnEditEndsWithOrWithoutASubmit) {
  EXPECT_TRUE(placeholder.IsEnabled());
  // The field isn't selected yet, so this text goes nowhere and leaves no entry in the log.
  type("lost");
  click({150, 120});
  type("Rōma");
  EXPECT_FALSE(placeholder.IsEnabled());
  strike(SDL_SCANCODE_RETURN);
  EXPECT_EQ(std::exchange(heard, {}), "changed:Rōma submit:Rōma submitted:Rōma ");
  EXPECT_TRUE(field.IsSelected());

  // The field is still selected, and Return starts a new edit without a report. Typing then
  // replaces the whole old text, and Escape brings it back, which is reported as a change too.
  strike(SDL_SCANCODE_RETURN);
  type("Ostia");
  strike(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(std::exchange(heard, {}), "changed:Ostia changed:Rōma cancelled:Rōma ");
  click({150, 120});
  click({500, 500});
  EXPECT_EQ(heard, "left:Rōma ");
}

TEST_F(TextFieldTest, KeysMoveTheCaretAndTheSelection) {
  struct Step {
    SDL_Scancode Key;
    int Modifiers;
    size_t Anchor, Caret;
  };
  field.SetText("via Appia ō");
  click({150, 120});
  const Step steps[] = {
      {SDL_SCANCODE_LEFT, 0, 0, 0},
      {SDL_SCANCODE_RIGHT, KMOD_LSHIFT, 0, 1},
      {SDL_SCANCODE_RIGHT, KMOD_LCTRL | KMOD_LSHIFT, 0, 4},
      {SDL_SCANCODE_RIGHT, 0, 4, 4},
      {SDL_SCANCODE_END, KMOD_LSHIFT, 4, 11},
      {SDL_SCANCODE_LEFT, KMOD_LSHIFT, 4, 10},
      {SDL_SCANCODE_HOME, 0, 0, 0},
      {SDL_SCANCODE_LEFT, 0, 0, 0},
  };
  // The click selects everything, so the first Left only collapses the selection to its start.
  // Positions count characters: the end is 11, although the last letter takes two bytes.
  for (const Step& step : steps) {
    strike(step.Key, step.Modifiers);
    EXPECT_EQ(field.Edited().Anchor(), step.Anchor);
    EXPECT_EQ(field.Edited().Caret(), step.Caret);
  }
  // Removes "via " up to the start of the next word.
  strike(SDL_SCANCODE_DELETE, KMOD_LCTRL);
  strike(SDL_SCANCODE_END);
  strike(SDL_SCANCODE_BACKSPACE);
  EXPECT_EQ(field.Text(), "Appia ");
}

TEST_F(TextFieldTest, TheClipboardNeverGetsAHiddenText) {
  auto& clipboard = scene.Service<Clipboard>();
  field.SetText("secret");
  click({150, 120});
  command(SDLK_x);
  EXPECT_EQ(field.Text(), "");
  command(SDLK_v);
  command(SDLK_v);
  EXPECT_EQ(field.Text(), "secretsecret");
  clipboard.SetText("old");
  field.SetContentType(TextField::Content::Password);
  EXPECT_EQ(label.Text(), "************");
  command(SDLK_a);
  command(SDLK_c);
  command(SDLK_x);
  EXPECT_EQ(clipboard.Text(), "old");
  EXPECT_EQ(field.Text(), "secretsecret");
}

TEST_F(TextFieldTest, TheContentTypeChoosesTheLetters) {
  using enum TextField::Content;
  struct Case {
    TextField::Content Type;
    std::string Typed, Kept;
  };
  const Case cases[] = {
      {Integer, "1-2.3a", "123"},
      {Integer, "-12-", "-12"},
      {Decimal, "-1.2.3", "-1.23"},
      {Alphanumeric, "a b_1ō", "ab1"},
      {Name, "Ana-Mária 2 O'H", "Ana-Mária  O'H"},
      {Email, "a b@c@d.e,", "ab@cd.e"},
      {Pin, "12a3", "123"},
      {Standard, "<b>\n1", "<b>1"},
  };
  click({150, 120});
  // A minus counts only at the start, and a second point or @ is dropped while the characters
  // after it stay.
  for (const Case& one : cases) {
    field.SetContentType(one.Type);
    field.SetText("");
    type(one.Typed);
    EXPECT_EQ(field.Text(), one.Kept);
  }
  field.SetLimit(3);
  command(SDLK_a);
  // Typing replaces the selection, so the old text takes no room from the limit and three of the
  // six letters fit.
  type("abcdef");
  EXPECT_EQ(field.Text(), "abc");
}

TEST_F(TextFieldTest, WhatAnInputMethodComposesIsOnlyShown) {
  field.SetText("ab");
  click({150, 120});
  strike(SDL_SCANCODE_LEFT);
  strike(SDL_SCANCODE_RIGHT);
  // The caret stands between a and b, so the composed letter is shown there.
  scene.Service<Input>().Play(TextEvent{.Text = "に", .Composing = true, .Caret = 1});
  scene.RunFrame(0.01);
  EXPECT_EQ(label.Text(), "aにb");
  EXPECT_EQ(field.Text(), "ab");
  type("日");
  EXPECT_EQ(field.Text(), "a日b");
  EXPECT_EQ(label.Text(), "a日b");
}

TEST_F(TextFieldTest, ALongTextKeepsItsCaretInView) {
  field.SetText(std::string(100, 'm'));
  click({150, 120});
  const auto seen = [&] { return label.GetRectangle().ConvertTo(frame.GetRectangle(), caret().Caret.Min).x; };
  EXPECT_GT(label.Layout().Size().x, 400);
  // The caret's left edge stops 2 before the right end of the field, which is 200 wide.
  EXPECT_NEAR(seen(), 198, 0.1);
  strike(SDL_SCANCODE_HOME);
  EXPECT_NEAR(seen(), 0, 0.1);
  EXPECT_TRUE(caret().ShowsCaret);
  scene.RunFrame(0.6);
  EXPECT_FALSE(caret().ShowsCaret);
  strike(SDL_SCANCODE_END);
  click({500, 500});
  EXPECT_EQ(label.GetRectangle().AnchoredPosition(), glm::vec2(0));
}

TEST_F(TextFieldTest, ALongMessageIsNotLostByOneKey) {
  field.SetMultiline(true);
  label.Restyle([](TextStyle& style) { style.Wraps = true; });
  click({150, 120});
  type("one two three four five six seven eight nine ten eleven twelve thirteen fourteen");
  const std::string written = field.Text();
  // Unlike in the single-line field, Escape doesn't bring back the old text here.
  strike(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(field.Text(), written);
  click({500, 500});
  // Selecting the field this way leaves the caret behind the text, so the next letter is added
  // instead of replacing everything.
  field.Control::Select();
  type("!");
  EXPECT_EQ(field.Text(), written + "!");

  const auto turnWheel = [&](float lines) {
    scene.Service<Input>().Play(
        PointerEvent{.What = PointerEvent::Kind::Scroll, .Position = {150, 120}, .Scroll = {0, lines}});
    scene.RunFrame(0.01);
  };
  const float end = label.GetRectangle().AnchoredPosition().y;
  turnWheel(1);
  EXPECT_LT(label.GetRectangle().AnchoredPosition().y, end);
  turnWheel(100);
  EXPECT_NEAR(label.GetRectangle().AnchoredPosition().y, 0, 1) << "no farther than its beginning";
}
