using Vexal.UI;

/// <summary>
/// Handles the failure of a team to enter a dungeon. If the hero lacks a ticket, he is offered one as soon as he is on an open map.
/// </summary>
public partial class TeamFailEnterDungeonHandle : Singleton<TeamFailEnterDungeonHandle>
{
    const int FairyLand = MapIds.FairyLand, MissingTicketReason = 6;
    const float DelayAfterLoading = 0.5f;

    /// <summary>Actions to run when the next map has loaded, by dungeon.</summary>
    readonly Dictionary<int, Action> tasks = [];

    public TeamFailEnterDungeonHandle() => StageLoad.Instance.onStageLoadFinish += OnMapLoaded;

    public void ReceiveReason(HB913_tagGCEnterTeamFBFailReason record)
    {
        if (record.MapID == FairyLand) HandleFairyLand(record.AskType, record.Reason);
    }

    public void HandleFairyLand(int askType, int reason) { if (reason == MissingTicketReason) HandleFairyLandLackTicket(); }

    void HandleFairyLandLackTicket()
    {
        if (DayRemind.Instance.GetDayRemind(TeamDungeonTicketLackWin.GetDayRemindKey(TeamDungeonTicketLackWin.LackType.FairyLand))
            || NewBieCenter.Instance.inGuiding
            || WindowCenter.Instance.IsOpen(nameof(TeamDungeonTicketLackWin)) || WindowCenter.Instance.IsOpen("ComposeWin")) return;
        if (StageLoad.Instance.currentStage is not DungeonStage || MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is not { MapFBType: 0 }) return;
        if (StageLoad.Instance.isLoading) tasks.TryAdd(FairyLand, RecheckFairyLandTicket);
        else
        {
            TeamDungeonTicketLackWin.lackType = TeamDungeonTicketLackWin.LackType.FairyLand;
            WindowCenter.Instance.Open<TeamDungeonTicketLackWin>();
        }
    }

    void RecheckFairyLandTicket() => Clock.AlarmAfter(DelayAfterLoading, HandleFairyLandLackTicket);

    void OnMapLoaded()
    {
        var due = tasks.Values.ToArray();
        tasks.Clear();
        foreach (var task in due)
            try { task(); }
            catch (Exception failure) { LogBook.Exception(failure, nameof(TeamFailEnterDungeonHandle)); }
    }
}
