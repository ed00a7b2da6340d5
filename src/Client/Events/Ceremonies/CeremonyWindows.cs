namespace Vexal.UI;

/// <summary>Window with the tabs of a ceremony.</summary>
public abstract class CeremonyFrame : OneLevelWin
{
    const int GiftTab = 0, PartyTab = 2;

    protected abstract CeremonyModel Model { get; }

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }

    /// <summary>Opens on the party page if only that page has a reward to claim, unless a link or button has chosen a page.</summary>
    protected override void OnActived()
    {
        if (!WindowJumpMgr.Instance.IsJumpState && functionOrder == GiftTab && Model.rechargeRedp.state == RedPointState.None
            && Model.peopleRedp.state != RedPointState.None) functionOrder = PartyTab;
        base.OnActived();
    }
}

public class FairylandCeremonyWin : CeremonyFrame
{
    protected override CeremonyModel Model => FairylandCeremonyModel.Instance;
}
public class CeremonyRechargeGiftWin : CeremonyGiftPage { protected override CeremonyModel Model => FairylandCeremony; }
public class CeremonyFirepartyWin : CeremonyFirePage { protected override CeremonyModel Model => FairylandCeremony; }
public class CeremonyPeopleToHiWin : CeremonyPartyPage { protected override CeremonyModel Model => FairylandCeremony; }
public class CeremonyOutOfPrintWin : CeremonyRankPage { protected override CeremonyModel Model => FairylandCeremony; }

public class NewYearFairylandCeremonyWin : CeremonyFrame
{
    protected override CeremonyModel Model => NewYearFairylandCeremonyModel.Instance;
}
public class NewYearCeremonyRechargeGiftWin : CeremonyGiftPage { protected override CeremonyModel Model => NewYearCeremony; }
public class NewYearCeremonyFirepartyWin : CeremonyFirePage { protected override CeremonyModel Model => NewYearCeremony; }
public class NewYearCeremonyPeopleToHiWin : CeremonyPartyPage { protected override CeremonyModel Model => NewYearCeremony; }
public class NewYearCeremonyOutOfPrintWin : CeremonyRankPage { protected override CeremonyModel Model => NewYearCeremony; }
