namespace Vexal.UI;

// Rewards of a ranking race. Rewards for places come first, then those for reaching a target. Windows count both with one index.
public partial class ImpactRankModel
{
    public enum ImpactRankAwardType { Rank, Target }

    /// <summary>Values of AwardType in a claim request.</summary>
    internal const int PlaceAwardType = 1, TargetAwardType = 2;

    sealed record Race(OSCBillRankAwardConfig[] Places, OSCBillTagAwardConfig[] Targets, List<OSCBillTagAwardConfig> TargetsByBit,
        RankAwardItem[] Awards,
        List<Int2> Jumps);

    readonly Dictionary<int, Race> races = [];

    Race? GetRace(int race) => races.GetValueOrDefault(race);

    void ReadAwards()
    {
        var (places, targets) = (OSCBillRankAwardConfig.GetValues(), OSCBillTagAwardConfig.GetValues());
        var jumps = KeyedCells.Read(FuncConfigConfig.Get("OSCBillRankTypePromote")?.Numerical1,
            static one => KeyedCells.Read(one.ToString(), static rank => Numbers.ReadOr<int>(rank.ToString())));
        foreach (int race in impactRankSorts)
        {
            OSCBillRankAwardConfig[] racePlaces = [.. places.Where(row => row.RangListType == race)];
            OSCBillTagAwardConfig[] raceTargets = [.. targets.Where(row => row.RangListType == race)];
            races[race] = new(racePlaces, raceTargets, OSCBillTagAwardConfig.GetSorted(targets, race),
                [.. racePlaces.Select(static row => row.GiftByJob).Concat(raceTargets.Select(static row => row.GiftByJob))
                    .Select(static gift => new RankAwardItem(gift))],
                [.. (jumps.GetValueOrDefault(race) ?? []).Select(static way => new Int2(way.Key, way.Value))]);
        }
    }

    public int GetAllBillCfgCount(int type) => GetRace(type)?.Awards.Length ?? 0;
    public ImpactRankAwardType GetAwardType(int type, int index) =>
        index >= (GetRace(type)?.Places.Length ?? 0) ? ImpactRankAwardType.Target : ImpactRankAwardType.Rank;
    /// <summary>Index of a reward among those of its own kind.</summary>
    public int GetBillIndex(int type, int index) =>
        GetAwardType(type, index) == ImpactRankAwardType.Rank ? index : index - (GetRace(type)?.Places.Length ?? 0);
    public OSCBillRankAwardConfig? GetRankAwardConfig(int type, int index) => GetRace(type)?.Places.ElementAtOrDefault(index);
    public OSCBillTagAwardConfig? GetTagAwardConfig(int type, int index) => GetRace(type)?.Targets.ElementAtOrDefault(GetBillIndex(type, index));
    public RankAwardItem? GetBillAward(int type, int index) => GetRace(type)?.Awards.ElementAtOrDefault(index);
    /// <summary>The bit of a target in the record of claimed rewards.</summary>
    public int GetTagIndex(int type, int target) =>
        GetRace(type) is { } race && race.Targets.ElementAtOrDefault(target) is { } row ? race.TargetsByBit.IndexOf(row) : -1;

    /// <summary>Jumps to activities that help in the race. Those that need a higher VIP level are left out.</summary>
    public List<Int2>? GetBillRankPromotePaths(int type) =>
        GetRace(type)?.Jumps is { Count: > 0 } jumps ? jumps.FindAll(static way => way.y <= PlayerDatas.Instance.baseData.VIPLv) : null;

    /// <summary>True if the race is over and the hero's place brings a reward.</summary>
    [PublicApi] public bool InImpactRank(int type) =>
        IsActivityClose(type) && impactAwardGetDict.ContainsKey(type) && GetRace(type)?.Places.Any(row => IsOwnPlace(row, type)) == true;

    static bool IsOwnPlace(OSCBillRankAwardConfig row, int type) =>
        Ranks.TryGetMyRank((int)GetRankType(type), out int place) && row.ContainsPlace(place);

    /// <summary>True if the reward can be claimed.</summary>
    public bool IsReady(int type, int index)
    {
        if (IsLock(type) || IsMissImpactRank(type) || !IsOpen || !impactAwardGetDict.TryGetValue(type, out var playerData)) return false;
        if (GetAwardType(type, index) == ImpactRankAwardType.Target)
            return playerData.value >= GetTagAwardConfig(type, index)?.Condition
                && !playerData.IsTagGet(GetTagIndex(type, GetBillIndex(type, index)));
        return IsActivityClose(type) && !playerData.billAwardGet && GetRankAwardConfig(type, index) is { } place && IsOwnPlace(place, type);
    }

    /// <summary>True if the hero has already claimed the reward for this place.</summary>
    public bool IsPlaceAwardClaimed(int type, int index) =>
        impactAwardGetDict.GetValueOrDefault(type).billAwardGet && GetRankAwardConfig(type, index) is { } place && IsOwnPlace(place, type);

    /// <summary>Finds the first reward that can be claimed.</summary>
    public bool CanGetAward(int type, out int displayIndex)
    {
        for (displayIndex = 0; displayIndex < GetAllBillCfgCount(type); displayIndex++) if (IsReady(type, displayIndex)) return true;
        displayIndex = 0;
        return false;
    }

    [PublicApi] public bool HasRedpoint() => m_Redpoints.Values.Any(static point => point.state is RedPointState.GetReward or RedPointState.Simple);
    public override void UpdateRedpoint() { foreach (int race in impactRankSorts) UpdateRedpoint(race); }
    public void UpdateRedpoint(int type) =>
        m_Redpoints[type].state = CanGetAward(type, out _) ? RedPointState.GetReward : RedPointState.None;

    /// <summary>Claims the reward at an index.</summary>
    public void ClaimAward(int type, int index)
    {
        int own = GetBillIndex(type, index);
        if (GetAwardType(type, index) == ImpactRankAwardType.Rank) SendGetAward(type, PlaceAwardType, own);
        else SendGetAward(type, TargetAwardType, GetTagIndex(type, own));
    }

    public void SendGetAward(int type, int awardType, int index) => GameNetSystem.Instance.SendInfo(new CAB11_tagCMOpenServerCampaignAward
    {
        CampaignType = (uint)type, AwardType = (byte)awardType, AwardIndex = (byte)index,
    });
}
