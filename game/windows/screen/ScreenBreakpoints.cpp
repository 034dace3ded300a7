#include "game/windows/screen/ScreenBreakpoints.h"

namespace game {

namespace {

using Rule = BreakpointSpecialRuleStruct::BreakpointRuleType;
using Ratio = BreakpointSpecialRuleStruct::AspectRatioAndResolutionType;

constexpr bool contains(Ratio ratios, Ratio wanted) {
  return (static_cast<int>(ratios) & static_cast<int>(wanted)) == static_cast<int>(wanted);
}

}  // namespace

bool BreakpointSpecialRuleStruct::Matches(float aspectRatio) const {
  const auto ratios = RuleIncludedAspectRatioAndResolution;
  const double ratio = aspectRatio;
  return (contains(ratios, Ratio::AspectRatio3To2OrLess) && ratio > 1 && ratio < 1.52) ||
         (contains(ratios, Ratio::AspectRatio4To3) && ratio > 1.3 && ratio < 1.35);
}

const std::vector<BreakpointSpecialRuleStruct>& GlobalBreakpointRules() {
  // Tablets get the layout of small screens: they are too narrow for the regular one, though high enough.
  static const std::vector<BreakpointSpecialRuleStruct> rules{{Rule::AlwaysTreatAsSmallScreen, Ratio::AspectRatio4To3}};
  return rules;
}

}  // namespace game
