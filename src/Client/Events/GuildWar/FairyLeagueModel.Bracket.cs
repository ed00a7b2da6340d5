namespace Vexal.UI;

// Matches between guilds and their results.
public partial class FairyLeagueModel
{
    const int LeagueSearchType = 100, MaxFrontGuilds = 16;

    /// <summary>Round → group → matches.</summary>
    readonly Dictionary<int, Dictionary<int, List<FairyLeagueBattleData>>> fairyLeagueBattleDict = [];
    readonly List<PlayerFairyData.FairyData> frontFairyList = [];
    uint fairyLeagueFairyId;

    /// <summary>Statistics of all players in a battle, in the server's order.</summary>
    public List<FairyLeagueResultData> fairyLeagueResults { get; } = [];
    public int fairyLeagueGroupId { get; private set; }
    public int fairyLeagueWinFaction { get; private set; }
    public int fairyLeagueTotalTime { get; private set; }
    /// <summary>The server's world level when the groups were drawn. It decides the rewards.</summary>
    public int afterGroupWorldLevel { get; private set; }
    public List<PlayerFairyData.FairyData> frontLeagueFairy => frontFairyList;

    public event Action? UpdateWarRankEvent, onFairyLeagueBattleEvent, frontFairyUpdate;

    static int OwnGuildId => (int)(Guild.fairy?.FamilyID ?? 0);

    public void CheckFairyLeagueData() => GameNetSystem.Instance.SendInfo(new CA001_tagViewUniversalGameRec { ViewType = FAIRY_LEAGUE_BATTLE });

    public void SearchLeagueFrontFairy() => GameNetSystem.Instance.SendInfo(new CA412_tagCGPySearchFamily
    {
        Msg = "", LV = (byte)FairyModel.Instance.fairyLeagueLimit, MaxCount = MaxFrontGuilds, IsSearching = LeagueSearchType,
    });

    void OnGetUniversalGameInfo(HA003_tagUniversalGameRecInfo record)
    {
        if (record.Type != FAIRY_LEAGUE_BATTLE) return;
        fairyLeagueBattleDict.Clear();
        foreach (var battle in (record.UniversalGameRec ?? []).Select(FairyLeagueBattleData.FromRecord))
            fairyLeagueBattleDict.GetOrAdd(battle.session).GetOrAdd(battle.grade).Add(battle);
        Signals.RaiseEach(onFairyLeagueBattleEvent);
        UpdateJoinRedpoint();
    }

    public void UpdateFairyLeagueFairy(HA40B_tagGCPlayerJoinFamilyWarInfo record)
    {
        fairyLeagueFairyId = record.JoinFamilyID;
        UpdateJoinRedpoint();
    }

    public void OnReceivePackage(HAC01_tagGCFamilyWarInfo record) => afterGroupWorldLevel = record.WorldLV;

    /// <summary>Handles only the list that this model has requested. Other lists belong to the guild window.</summary>
    public void UpdateFrontLeagueFairy(HA408_tagGCPyAllFamilyView record)
    {
        if (record.IsSearching != LeagueSearchType) return;
        frontFairyList.Clear();
        foreach (var view in record.Family ?? [])
        {
            frontFairyList.Add(new());
            PlayerFairyData.SetFairyViewData(frontFairyList[^1], view);
        }
        Signals.RaiseEach(frontFairyUpdate);
    }

    public void UpdateFairyResult(HB210_tagMCFamilyWarBillboard record)
    {
        fairyLeagueResults.Clear();
        fairyLeagueGroupId = record.GroupID;
        fairyLeagueResults.AddRange((record.FBBillboardPlayer ?? []).Select(one => new FairyLeagueResultData((int)one.PlayerID,
            UIHelper.FormatPlayerText(one.PlayerName), one.CrystalCount, one.KillPlayerCount, one.RandBuffCount, one.FightTime, (int)one.Point,
            one.Faction == record.WinFaction, one.Faction)));
        Signals.RaiseEach(UpdateWarRankEvent);
        if (record.WinFaction == 0 || record.TotalFightTime == 0) return;
        (fairyLeagueTotalTime, fairyLeagueWinFaction) = (record.TotalFightTime, record.WinFaction);
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        WindowCenter.Instance.Open<MainInterfaceWin>();
        WindowCenter.Instance.Open<FairyLeagueDungeonSettleWin>();
    }

    public List<FairyLeagueBattleData>? GetFairyLeague(int ring, int grade) =>
        fairyLeagueBattleDict.GetValueOrDefault(ring)?.GetValueOrDefault(grade);

    FairyLeagueBattleData? GetBattle(int session, int guild) =>
        fairyLeagueBattleDict.GetValueOrDefault(session)?.Values.SelectMany(static battles => battles).FirstOrDefault(one => one.HasGuild(guild));

    public FairyLeagueBattleData? GetSelfBattleInfo() => GetBattle(fairyLeagueSession, OwnGuildId);

    /// <summary>True if the hero's guild has an opponent in that round.</summary>
    public bool RequireFairyLeagueRemind(int session) =>
        IsFunctionOpen && Guild.HasFairy && GetBattle(session, (int)Hero.FamilyId) is { fairyId1: not 0, fairyId2: not 0 };

    /// <summary>True if the group has no match in the second round; the results of the first round then stay.</summary>
    public bool StepSession(int grade) =>
        fairyLeagueSession == 1 && (!fairyLeagueBattleDict.ContainsKey(1) || GetFairyLeague(0, grade) is not { Count: > 1 });

    public bool BattleChampion() => fairyLeagueSession == 0 && GetFairyLeague(0, FairyLeagueRules.BestGroup) is { Count: 1 };

    /// <summary>True if the hero's guild has won its match in the first round.</summary>
    public bool IsSessionOneWinGroup() =>
        GetFairyLeague(0, fairyLeagueGroupId)?.Find(static one => one.HasGuild((int)Hero.FamilyId)) is { } first
        && first.IsFairyWin((int)Hero.FamilyId);

    static bool IsOwn(int playerId) => playerId == PlayerDatas.Instance.PlayerId || Guild.GetMember(playerId) is not null;

    public int GetBattleCampType(int playerId) => IsOwn(playerId) ? (int)Hero.faction
        : (int)(Hero.faction == (int)FairyCampType.Red ? FairyCampType.Blue : FairyCampType.Red);

    [PublicApi] public string GetFairyFlagKey(int playerId) => GetBattleCampType(playerId) == (int)FairyCampType.Blue ? "FlagBlue" : "FlagRed";

    [PublicApi] public string GetBattleFairyName(int playerId) =>
        IsOwn(playerId) ? Guild.fairy?.FamilyName ?? "" : GetSelfBattleInfo()?.GetOpponentName(OwnGuildId) ?? "";

    /// <summary>Index of the best player of the winning side; -1 if there are no results.</summary>
    public int GetBattleWinFirstPlayer() => FindBestPlayer(true);
    public int GetBattleDefeatFirstPlayer() => FindBestPlayer(false);
    int FindBestPlayer(bool won) => fairyLeagueResults.Count == 0 ? -1 : Math.Max(0, fairyLeagueResults.FindIndex(one => one.IsWin == won));
}
