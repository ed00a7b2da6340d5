using Vexal.UI;

namespace Client.Tests.UI;

sealed class PopConfirmWinShow : WindowShow
{
    public override void Open(string window) =>
        ConfirmCancel.ShowPopConfirm("Leave the team?", "You will find your way home alone, and the others will have to carry your lantern.",
            (Action<bool>?)null);
}

sealed class ToggleConfirmWinShow : WindowShow
{
    public override void Open(string window) =>
        ConfirmCancel.ToggleConfirmCancel("Sell all", "Sell <color=#d9b26a>12</color> grey things for 340 copper?", "Don't ask again today",
            (Action<bool, bool>?)null);
}

sealed class IconConfirmWinShow : WindowShow
{
    const int Stone = 3004;
    public override void Open(string window) =>
        ConfirmCancel.IconConfirmCancel("Strengthen", "This takes", Stone, 1, 3, "The rest is paid with diamonds", "Don't ask again today", null);
}

sealed class FuncRuleWinShow : WindowShow
{
    public override void Open(string window) => FuncRules.OpenFuncRule("Rule_Banks_Text");
}
