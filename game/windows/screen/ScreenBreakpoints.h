#pragma once

#include <cstdint>
#include <vector>

namespace game {

/// A rule by which screens with certain proportions count as small ones, whatever their height.
struct BreakpointSpecialRuleStruct {
  enum class BreakpointRuleType : int32_t { Invalid, AlwaysTreatAsSmallScreen };
  /// Bit flags. AspectRatio3To2OrLess includes AspectRatio4To3.
  enum class AspectRatioAndResolutionType : int32_t { Invalid, AspectRatio4To3 = 1, AspectRatio3To2OrLess = 3 };

  BreakpointRuleType BreakpointRule = BreakpointRuleType::Invalid;
  AspectRatioAndResolutionType RuleIncludedAspectRatioAndResolution = AspectRatioAndResolutionType::Invalid;

  bool Matches(float aspectRatio) const;
};

/// The rules for all canvases that have none of their own.
const std::vector<BreakpointSpecialRuleStruct>& GlobalBreakpointRules();

}  // namespace game
