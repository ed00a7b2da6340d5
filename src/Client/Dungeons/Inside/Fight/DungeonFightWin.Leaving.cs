namespace Vexal.UI;

// The way out: by the hero's wish, or when the time is over. Where it leads says the place.
public partial class DungeonFightWin
{
    TreeObject m_ExitContainer;
    Label m_ExitCoolDown;
    bool excutedAutoExit;
    int written;
    DateTime leaveTime;

    void ReadLeaveTime()
    {
        (excutedAutoExit, written, leaveTime) = (false, -1, Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap));
        m_ExitContainer.Active = false;
    }

    void OnCoolDown(DungeonCoolDownType type) { if (type == DungeonCoolDownType.LeaveMap) ReadLeaveTime(); }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double left = (leaveTime - TimeUtility.ServerNow).TotalSeconds;
        var place = PlaceRules.Here;
        string clock = left > 0 ? DungeonScreenConfig.Of(place.Map).LeaveClock : "";
        m_ExitContainer.Active = clock != "";
        if (left <= 0) return;
        if (clock != "" && (int)left != written) m_ExitCoolDown.Text = Language.Get(clock, written = (int)left);
        if (left >= 1 || excutedAutoExit) return;
        excutedAutoExit = true;
        place.TimeIsOver();
    }

    void AskToLeave()
    {
        var place = PlaceRules.Here;
        if (AdventureStage.IsInAdventureStage) Ask(Language.Get("HazyExitAdventureConfirm"), AdventureStage.Exit);
        else Ask(place.LeaveQuestion, place.Leave);
    }

    /// <summary>Where nothing is lost nobody is asked.</summary>
    static void Ask(string text, Action leave)
    {
        if (string.IsNullOrEmpty(text)) leave();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), text, isYes => { if (isYes) leave(); });
    }
}
