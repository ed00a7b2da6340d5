namespace Vexal.UI;

// Checks whether the hero can enter the battlefield now, and explains why not.
public partial class FairyLeagueModel
{
    const int NoError = 0, NoGuild = 1, NotOpen = 2, NotGrouped = 3, NoOpponent = 4, AlreadyDecided = 5, GuildChanged = 6;

    /// <param name="error">The reason why the hero can't enter. It is 0 if he can, and also while no battle is running.</param>
    public bool SatisfyEnterLeague(out int error)
    {
        error = NoError;
        if (!Guild.HasFairy) error = NoGuild;
        else if (fairyLeagueStage != FairyLeagueStage.Fight) return false;
        else if (SelfFairyInBattle(out error)) error = !IsFunctionOpen ? NotOpen : fairyLeagueFairyId == 0 || fairyLeagueFairyId == Hero.FamilyId
            ? NoError : GuildChanged;
        else return false;
        return error == NoError;
    }

    public bool SelfFairyInBattle(out int error)
    {
        var battle = GetSelfBattleInfo();
        int opponent = battle?.GetOpponentId(OwnGuildId) ?? 0;
        error = battle is null ? NotGrouped : opponent == 0 || battle.IsFairyDissolve(opponent) ? NoOpponent : battle.winFairyId != 0
            ? AlreadyDecided : NoError;
        return error == NoError;
    }

    public void DisplayErrorTip(int error)
    {
        switch (error)
        {
            case NoGuild: SysNotifyMgr.Instance.ShowTip("LeagueCannotGo5"); break;
            case NotOpen: FuncOpen.Instance.ProcessorFuncErrorTip(FuncIds.GuildWar); break;
            case NotGrouped when !FairyModel.Instance.SatisfyOpenFairyLeagueLv():
                SysNotifyMgr.Instance.ShowTip("LeagueCannotGo6", FairyModel.Instance.fairyLeagueLimit);
                break;
            case NotGrouped: SysNotifyMgr.Instance.ShowTip("LeagueCannotGo3"); break;
            case NoOpponent: SysNotifyMgr.Instance.ShowTip("LeagueCannotGo4"); break;
            case AlreadyDecided: ShowNextRoundTip(); break;
            case GuildChanged: SysNotifyMgr.Instance.ShowTip("PlayerWarFamilyIDIsChange"); break;
        }
    }

    /// <summary>The match is already decided: tells the player when the next round begins. After the last round that is on another day.</summary>
    void ShowNextRoundTip()
    {
        if (currentWeekTime is not { } week) return;
        int ring = fairyLeagueRing;
        bool isToday = week.TryGetSession(ring, fairyLeagueSession + 1, out var next);
        if (!isToday && !week.TryGetSession(ring + 1, 0, out next) && !nextWeekTime.TryGetSession(0, 0, out next)) return;
        var fight = next!.GetStage(FairyLeagueStage.Fight)!;
        string when = $"{Language.Get($"Weekday{fight.dayOfWeek}")} {fight.startHour:00}:{fight.startMinute:00}";
        SysNotifyMgr.Instance.ShowTip(isToday ? "LeagueCannotGo1" : "LeagueCannotGo2", when);
    }

    internal string ThisOrNextText => Language.Get(IsNextWeek ? "Next" : "ThisTime");

    void UpdateJoinRedpoint() => m_JoinFairyLeagueRedpoint.state =
        Hero.MapID != FAIRY_LEAGUE_DUNGEON && SatisfyEnterLeague(out _) ? RedPointState.Simple : RedPointState.None;
}
