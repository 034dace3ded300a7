#pragma once

#include <cstdint>
#include <vector>

namespace game {

/// Treats screens of some proportions as small ones, however high they are.
struct BreakpointSpecialRuleStruct {
  enum class BreakpointRuleType : int32_t { Invalid, AlwaysTreatAsSmallScreen };
  /// Bits: the last one contains the first.
  enum class AspectRatioAndResolutionType : int32_t { Invalid, AspectRatio4To3 = 1, AspectRatio3To2OrLess = 3 };

  BreakpointRuleType BreakpointRule = BreakpointRuleType::Invalid;
  AspectRatioAndResolutionType RuleIncludedAspectRatioAndResolution = AspectRatioAndResolutionType::Invalid;

  bool Matches(float aspectRatio) const;
};

/// Those of all canvases.
const std::vector<BreakpointSpecialRuleStruct>& GlobalBreakpointRules();

}  // namespace game
