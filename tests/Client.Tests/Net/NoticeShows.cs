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
