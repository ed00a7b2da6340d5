using Vexal.UI;

namespace Client.Tests.UI;

sealed class PopConfirmWinShow : WindowShow
{
    public override void Open(string window) =>
        ConfirmCancel.AskToLeave(Language.Get("BossQuit"), static () => { });
}

sealed class ToggleConfirmWinShow : WindowShow
{
    public override void Open(string window) =>
        ConfirmCancel.ToggleConfirmCancel(Language.Get("FairyAu_Task"), Language.Get("Accomplish_Task", 5, "The Pantry Has Visitors"),
            Language.Get("ConfirmCancel101", Language.Get("PayFor_GuildQuests")),
            static (_, _) => { });
}

sealed class IconConfirmWinShow : WindowShow
{
    public override void Open(string window) => ConfirmCancel.IconConfirmCancel(Language.Get("Mail101"),
        Language.Get("PlayerReborn108", 20), PlayerDeadModel.RevivalCharmItemId, 0, 1,
        Language.Get("PlayerReborn105", ItemConfig.Get(PlayerDeadModel.RevivalCharmItemId)?.ItemName),
        Language.Get("ConfirmCancel101", Language.Get("PayFor_Revivals")), null);
}

sealed class FuncRuleWinShow : WindowShow
{
    public override void Open(string window) => FuncRules.OpenFuncRule("Rule_Banks_Text", "Rule_Banks");
}
