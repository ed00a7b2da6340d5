namespace Vexal.UI;

// Checks whether the hero can enter the battlefield now, and explains why not.
public partial class FairyLeagueModel
{
    const int NotNow = 0, NoGuild = 1, NotOpen = 2, NotDrawn = 3, NobodyCame = 4, Decided = 5, OtherGuild = 6;

    /// <param name="error">The reason why the hero can't enter. It is 0 if he can, and also while no battle is running.</param>
    public bool SatisfyEnterLeague(out int error)
    {
        error = NotNow;
        if (!Guild.HasFairy) error = NoGuild;
        else if (fairyLeagueStage != FairyLeagueStage.Fight) return false;
        else if (SelfFairyInBattle(out error)) error = !IsFunctionOpen ? NotOpen : fairyLeagueFairyId == 0 || fairyLeagueFairyId == Hero.FamilyId ? NotNow : OtherGuild;
        else return false;
        return error == NotNow;
    }

    public bool SelfFairyInBattle(out int error)
    {
        var battle = GetSelfBattleInfo();
        int opponent = battle?.Against(OwnGuild) ?? 0;
        error = battle is null ? NotDrawn : opponent == 0 || battle.IsFairyDissolve(opponent) ? NobodyCame : battle.winFairyId != 0 ? Decided : NotNow;
        return error == NotNow;
    }

    public void DisplayErrorTip(int error)
    {
        switch (error)
        {
            case NoGuild: SysNotifyMgr.Instance.ShowTip("LeagueCannotGo5"); break;
            case NotOpen: FuncOpen.Instance.ProcessorFuncErrorTip(FuncIds.GuildWar); break;
            case NotDrawn when !FairyModel.Instance.SatisfyOpenFairyLeagueLv():
                SysNotifyMgr.Instance.ShowTip("LeagueCannotGo6", FairyModel.Instance.fairyLeagueLimit);
                break;
            case NotDrawn: SysNotifyMgr.Instance.ShowTip("LeagueCannotGo3"); break;
            case NobodyCame: SysNotifyMgr.Instance.ShowTip("LeagueCannotGo4"); break;
            case Decided: TellOtherTurn(); break;
            case OtherGuild: SysNotifyMgr.Instance.ShowTip("PlayerWarFamilyIDIsChange"); break;
        }
    }

    /// <summary>The match is already decided: tells the player when the next round begins.</summary>
    void TellOtherTurn()
    {
        int turn = fairyLeagueSession;
        var week = IsNextWeek ? nextWeekTime : currentWeekTime!;
        if (!week.TryGetSession(fairyLeagueRing, 1 - turn, out var other)) return;
        var fight = other.Of(FairyLeagueStage.Fight)!;
        string when = $"{Language.Get($"Weekday{week.GetDayOfWeek(fairyLeagueRing)}")} {fight.startHour:00}:{fight.startMinute:00}";
        SysNotifyMgr.Instance.ShowTip(turn == 0 ? "LeagueCannotGo1" : "LeagueCannotGo2", turn == 0 ? when : ThisOrNext + " " + when);
    }

    internal string ThisOrNext => Language.Get(IsNextWeek ? "Next" : "ThisTime");

    void UpdateJoinRedpoint() => m_JoinFairyLeagueRedpoint.state =
        Hero.MapID != FAIRY_LEAGUE_DUNGEON && SatisfyEnterLeague(out _) ? RedPointState.Simple : RedPointState.None;
}
