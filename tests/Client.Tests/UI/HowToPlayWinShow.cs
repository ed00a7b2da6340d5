using Vexal.UI;

namespace Client.Tests;

sealed class HowToPlayWinShow : WindowShow
{
    public override void Open(string window)
    {
        HowToPlayModel.Instance.ruleId = 2;
        base.Open(window);
    }
}
