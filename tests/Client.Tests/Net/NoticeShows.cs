using Vexal.UI;

namespace Client.Tests;

sealed class ServerForceExitHintWinShow : WindowShow
{
    public override void Open(string window)
    {
        ServerForceExitHintWin.reason = ServerForceExitHintWin.NoAnswer;
        base.Open(window);
    }
}

sealed class ScrollTipWinShow : WindowShow { public override void Open(string window) => ScrollTip.ShowTip(Language.Get("RechargeCountsLimit")); }

sealed class MessageWinShow : WindowShow { public override void Ready() => SysNotifyMgr.Instance.ShowTip("Quest_Choose"); }

sealed class MarqueeWinShow : WindowShow
{
    public override void Open(string window) => ServerTipDetails.ShowMarquee(Language.Get("RechargeCountsLimit"), null, 0);
    /// <summary>Until then the text is still scrolling in.</summary>
    public override void Ready() => Player.Sees(static () => false, 6);
}

sealed class ExperienceGetWinShow : WindowShow
{
    public override void Ready()
    {
        Player.World.RunAndWait(() => Player.World.Get<PracticeWorld.Features.Experience>().AddExp(Player.World.Heroes.First(), 12_345));
        Player.Sees(static () => false, 0.6);
    }
}
