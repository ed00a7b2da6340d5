using Vexal.UI;

[Jumps(JumpUIType.BigMap)]
sealed class MapJump : JumpRule
{
    public override bool Allows(Jump jump) => ModelCenter.Instance.GetModel<MapModel>().CanOpenLocalMapWin(PlayerDatas.Instance.baseData.MapID) || Deny("MapInfo1");
}
