namespace Vexal.UI;

// Leaving the dungeon: with the button, or automatically when the time is over. MapRules decides where the hero goes.
public partial class DungeonFightWin
{
    TreeObject m_ExitContainer;
    Label m_ExitCoolDown;
    /// <summary>True from the start of the countdown until the hero has left or gone on.</summary>
    bool m_IsLeaving;
    int shownSeconds;
    DateTime leaveTime;

    void ReadLeaveTime()
    {
        leaveTime = Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap);
        m_IsLeaving = leaveTime > TimeUtility.ServerNow;
        shownSeconds = -1;
        m_ExitContainer.Active = false;
    }

    void OnCoolDown(DungeonCoolDownType type) { if (type == DungeonCoolDownType.LeaveMap) ReadLeaveTime(); }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double left = (leaveTime - TimeUtility.ServerNow).TotalSeconds;
        var rules = MapRules.Current;
        bool isWaiting = rules.WaitsForPlayer;
        string textKey = left > 0 && !isWaiting ? DungeonScreenConfig.GetOrDefault(rules.Map).LeaveClock : "";
        m_ExitContainer.Active = textKey != "";
        if (textKey != "" && (int)left != shownSeconds) m_ExitCoolDown.Text = Language.Get(textKey, shownSeconds = (int)left);
        if (left >= 1 || !m_IsLeaving || isWaiting) return;
        m_IsLeaving = false;
        rules.OnLeaveTimeOver();
    }

    void AskToLeave()
    {
        var rules = MapRules.Current;
        if (AdventureStage.IsInAdventureStage) MapRules.AskToLeave(Language.Get("HazyExitAdventureConfirm"), static () =>
        {
            HeroControl.Instance.PauseQuests(isLeaving: true);
            AdventureStage.Exit();
        });
        else MapRules.AskToLeave(rules.LeaveQuestion, rules.Leave);
    }
}
