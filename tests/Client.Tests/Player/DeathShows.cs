using Vexal.UI;

namespace Client.Tests;

sealed class RebornTiredWinShow : WindowShow
{
    public override void Open(string window)
    {
        PlayerDeadModel.Instance.RefreshDeadModel(new() { DeadTime = (uint)(TimeUtility.ServerNow - TimeUtility.GetTime(0)).TotalSeconds });
        base.Open(window);
    }
}

sealed class TargetBriefInfoWinShow : WindowShow
{
    const int WolfId = 10101;

    public override void Open(string window)
    {
        TargetBriefInfo.bossInfo = new(PlayerDatas.Instance.hero!.ServerInstID, WolfId, 7_340, 12_000, 24);
        base.Open(window);
    }
}
