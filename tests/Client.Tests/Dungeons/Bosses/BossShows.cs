using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

sealed class BossNotifyWinShow : WindowShow
{
    public override void Open(string window)
    {
        foreach (int mode in (int[])[1, 3])
            BossNotify.Instance.Notify(bossSkillTipsConfig.GetValues().Where(row => row.mode == mode).MaxBy(static row => row.Content.Length)!.SkillID);
    }
}
