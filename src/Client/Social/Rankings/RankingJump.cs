using Vexal.UI;

[Jumps(JumpUIType.SablecrestTowerRank289)]
sealed class RankingJump : JumpRule
{
    public override void Prepare(Jump jump) => ModelCenter.Instance.GetModel<RankModel>().jumpRankType = jump.Argument;
}
