using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

sealed class BossNotifyWinShow : WindowShow
{
    public override (int Map, int Line) GetPlace(string window) => (MapIds.SablecrestBoss, 0);

    public override void Open(string window)
    {
        var warnings = bossSkillTipsConfig.GetValues();
        foreach (int mode in (int[])[1, 3])
            BossNotify.Instance.Notify(warnings.Where(row => row.mode == mode).MaxBy(static row => row.Content.Length)!.SkillID);
    }
}
