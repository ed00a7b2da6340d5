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
        var changes = ReikiRootModel.Instance.changes;
        (changes[202], changes[204]) = ((20, 64), (4, 12));
        base.Open(window);
    }
}

sealed class ReikiRootPointPromoteWinShow : WindowShow
{
    public override void Open(string window)
    {
        ReikiRootPointPromoteWin.points = (12, 17);
        base.Open(window);
    }
}

sealed class RealmPopConfirmWinShow : WindowShow
{
    public override void Open(string window) =>
        ConfirmCancel.ShowRealmPopConfirm("Notice", Language.Get("ReikiRootAddPointRemind_2", "Still Water", 87), Language.Get("GotoAddPoint"));
}

sealed class TitleDetailsWinShow : WindowShow
{
    public override void Open(string window)
    {
        TitleModel.Instance.presentSelectTitle = 8016;
        base.Open(window);
    }
}

sealed class RealmBossShowShow : WindowShow
{
    public override void Open(string window) => RealmBossShow.Open(6);
    public override void Ready() => Player.Sees(static () => false, 1.5);
}

sealed class OtherPlayerEquipWinShow : WindowShow
{
    const int SimulatedPlayerId = 9001;

    public override void Open(string window) =>
        OtherPlayerEquipModel.Instance.ViewPlayerEquip(new(RoleParticularModel.ProfileView, SimulatedPlayerId, 2, 3, 0, 0, 0, 0));
}

sealed class UserHelpWinShow : WindowShow
{
    public override void Ready() => Player.Play.Click("m_Issues");
}

sealed class PlayerDetailWinShow : WindowShow
{
    public override void Open(string window) => PlayerDetails.ShowPlayerDetails(9001);
    public override void Ready() => Player.Sees(static () => WindowCenter.Instance.IsOpen<PlayerDetailWin>());
}

sealed class ExchangeGetItemWinShow : WindowShow
{
    public override void Open(string window)
    {
        var gifts = AwardExchangeModel.Instance;
        gifts.OnPlayerLoginOk();
        gifts.SetAwardExchangeModel([new() { ItemID = 953, Count = 1 }, new() { ItemID = 1801, Count = 2 }]);
    }
}

sealed class GMInputWinShow : WindowShow
{
    public override void Open(string window)
    {
        var model = GMCmdModel.Instance;
        foreach (var line in (string[])["Level 40", "Give 953 5", "Realm 7"]) model.SetRecordCmdlist(line);
        base.Open(window);
    }

    public override void Ready() => Player.Play.Click("_lookBtn");
}

/// <summary>The hero has reached the realm whose guardian has the longest name.</summary>
sealed class RealmWinShow : WindowShow
{
    public override void Open(string window)
    {
        PlayerDatas.Instance.baseData.realmLevel = (byte)RealmConfig.GetValues().Where(static row => row.BossID != 0)
            .MaxBy(static row => NPCConfig.Get(row.BossID)!.charName.Length)!.Lv;
        base.Open(window);
    }
}

sealed class RealmTransitionWinShow : WindowShow { public override bool HasNothingToRead => true; }
