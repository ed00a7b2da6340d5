using Vexal.UI;

namespace Client.Tests;

sealed class RealmPropertyUpWinShow : WindowShow
{
    public override void Open(string window) => ActivateShow.RealmActivate(6);
}

sealed class RealmRisenWinShow : WindowShow
{
    public override void Open(string window) => RealmRisenWin.Show(12, 13);
}

sealed class ReikiRootWinShow : WindowShow
{
    public override void Ready() => Player.Play.Click("m_Recommend");
}

sealed class ReikiRootQualityPromoteWinShow : WindowShow
{
    public override void Open(string window)
    {
        var changes = ModelCenter.Instance.GetModel<ReikiRootModel>().changes;
        (changes[202], changes[204]) = ((20, 64), (4, 12));
        base.Open(window);
    }
}

sealed class RealmPopConfirmWinShow : WindowShow
{
    public override void Open(string window) => ConfirmCancel.ShowRealmPopConfirm("Notice", "The title Still Water has brought you 87 points for your roots.", "To the roots");
}

sealed class TitleDetailsWinShow : WindowShow
{
    public override void Open(string window)
    {
        ModelCenter.Instance.GetModel<TitleModel>().presentSelectTitle = 8016;
        base.Open(window);
    }
}

sealed class RealmBossShowShow : WindowShow
{
    public override void Open(string window) => RealmBossShow.Open(6);
    public override void Ready() => Player.Sees(static () => false, 1.5);
}
