using Vexal.UI;

[Jumps(JumpUIType.SablecrestTowerRank289)]
sealed class RankingJump : JumpRule
{
    public override void Prepare(Jump jump) => RankModel.Instance.jumpRankType = jump.RequiredArgument;
}
