#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// A page of the tutorial's text. Texts are given as keys for LanguageManager.
struct TutorialPage {
  std::string_view Text;
  /// The name of a picture beside the text.
  std::string_view Picture = {};
  std::string_view More = {};
  /// A paragraph with a small picture before it.
  struct Point {
    std::string_view Icon = {};
    std::string_view Text = {};
  };
  Point Points[2] = {};
  /// The key of a paragraph that is only shown while a gamepad is in use.
  std::string_view GamepadNote = {};
};

std::span<const TutorialPage> TutorialPages();
/// The paragraphs of a page in the player's language.
std::vector<std::string> ParagraphsOf(const TutorialPage& page);

}  // namespace game
