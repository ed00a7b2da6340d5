// What jumps have to ask or tell features that are not built yet, one rule for each. Whoever builds the feature writes its rule
// beside it and takes the one here away.

/// <summary>Becomes argument or 0.</summary>
[StandIn("Events/Arena", Until = "CrossServerOneVsOneWin.funcId")]
[Jumps(JumpUIType.CrossServerOneVsOne275, JumpUIType.CrossServerOneVsOne276, JumpUIType.CrossServerOneVsOne277,
    JumpUIType.CrossServerOneVsOne278, JumpUIType.CrossServerOneVsOne279)]
sealed class FuncIdJump : JumpRule;
