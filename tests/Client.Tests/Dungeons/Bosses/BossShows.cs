using Vexal.UI;

namespace Client.Tests.Dungeons.Bosses;

sealed class BossNotifyWinShow : WindowShow
{
    public override void Open(string window)
    {
        BossNotify.Instance.Notify(10201);
        BossNotify.Instance.Notify(bossSkillTipsConfig.GetValues().First(static row => row.mode == 3).SkillID);
    }
}
