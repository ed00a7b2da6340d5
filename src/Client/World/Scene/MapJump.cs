using Vexal.UI;

[Jumps(JumpUIType.BigMap)]
sealed class MapJump : JumpRule
{
    public override bool CanJump(Jump jump) => MapModel.Instance.CanOpenLocalMapWin(PlayerDatas.Instance.baseData.MapID) || Refuse("MapInfo1");
}
