namespace Vexal.UI;

// Leaving the dungeon: with the button, or automatically when the time is over. MapRules decides where the hero goes.
public partial class DungeonFightWin
{
    TreeObject m_ExitContainer;
    Label m_ExitCoolDown;
    bool excutedAutoExit;
    int shownSeconds;
    DateTime leaveTime;

    void ReadLeaveTime()
    {
        (excutedAutoExit, shownSeconds, leaveTime) = (false, -1, Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap));
        m_ExitContainer.Active = false;
    }

    void OnCoolDown(DungeonCoolDownType type) { if (type == DungeonCoolDownType.LeaveMap) ReadLeaveTime(); }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double left = (leaveTime - TimeUtility.ServerNow).TotalSeconds;
        var rules = MapRules.Current;
        string textKey = left > 0 ? DungeonScreenConfig.GetOrDefault(rules.Map).LeaveClock : "";
        m_ExitContainer.Active = textKey != "";
        if (left <= 0) return;
        if (textKey != "" && (int)left != shownSeconds) m_ExitCoolDown.Text = Language.Get(textKey, shownSeconds = (int)left);
        if (left >= 1 || excutedAutoExit) return;
        excutedAutoExit = true;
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
