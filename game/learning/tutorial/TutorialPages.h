#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// One page of the tutorial's text.
struct TutorialPage {
  std::string_view Text;
  /// Stands beside the text.
  std::string_view Picture = {};
  std::string_view More = {};
  /// Each with a small picture before it.
  struct Point {
    std::string_view Icon = {};
    std::string_view Text = {};
  };
  Point Points[2] = {};
};

std::span<const TutorialPage> TutorialPages();
/// In the language of the player.
std::vector<std::string> ParagraphsOf(const TutorialPage& page);

}  // namespace game
