using Vexal.UI;

[Jumps(JumpUIType.BigMap)]
sealed class MapJump : JumpRule
{
    public override bool CanJump(Jump jump)
    {
        if (MapModel.Instance.CanOpenLocalMapWin(PlayerDatas.Instance.baseData.MapID)) return true;
        MapModel.Instance.wannaLookLocalMap = 0;
        return Refuse("MapInfo1");
    }
}
