using Vexal.UI;

[Jumps(JumpUIType.BigMap)]
sealed class MapJump : JumpRule
{
    public override bool Allows(Jump jump) => MapModel.Instance.CanOpenLocalMapWin(PlayerDatas.Instance.baseData.MapID) || Deny("MapInfo1");
}
