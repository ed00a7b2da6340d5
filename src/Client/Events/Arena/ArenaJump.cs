using Vexal.UI;

[Jumps(JumpUIType.CrossServerOneVsOne275, JumpUIType.CrossServerOneVsOne276, JumpUIType.CrossServerOneVsOne277, JumpUIType.CrossServerOneVsOne278, JumpUIType.CrossServerOneVsOne279)]
sealed class ArenaJump : JumpRule
{
    public override bool CanJump(Jump jump) => CrossServerOneVsOnePKSeason.Instance.IsEnterCrossServer(true);
    public override void Prepare(Jump jump) => CrossServerOneVsOneWin.funcId = jump.OptionalArgument;
}
