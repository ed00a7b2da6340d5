using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Achievements and their rewards. Most are counted by <see cref="OnActivity"/>. Values of the hero, such as his level, are checked regularly.
/// </summary>
sealed class Achievements : Feature
{
    const int BitsPerNumber = 31, PassProduct = 117, PlaceDistance = 6, BellDistance = 16, SuitSlots = 8, GemItemType = ItemTypes.Gem;
    const double CheckSeconds = 2, SendSeconds = 0.5;

    sealed class HeroData
    {
        /// <summary>Progress by achievement type and condition.</summary>
        public Dictionary<string, int> Counts = [];
        /// <summary>NPCs that the hero has talked to. Each counts once.</summary>
        public HashSet<int> Met = [];
        public HashSet<int> Taken = [], PassTaken = [];
        public HashSet<DateTime> Days = [];
    }

    sealed class HeardBells { public HashSet<int> Bells = []; }

    /// <summary>NPCs beside the bells. A hero who comes near one of them hears the bell.</summary>
    static readonly int[] bells = [10001, 12217, 12228, 12254, 13110];

    /// <summary>Activities whose highest value counts instead of the sum.</summary>
    static readonly HashSet<HeroActivity> maxValueActivities =
        [HeroActivity.ClearedRuneTower, HeroActivity.ClearedStackedHouse, HeroActivity.ClearedSkyTower, HeroActivity.ThrewSixes,
        HeroActivity.TalkedTo, HeroActivity.HeardBell, HeroActivity.Rode,
            HeroActivity.WonBattleDuelsInRow, HeroActivity.FoughtForBothSides];

    static readonly Lazy<ILookup<int, SuccessConfig>> rows = new(static () => ServerTables<SuccessConfig>.All.ToLookup(static row => row.Type));

    /// <summary>Achievement types that depend on a value of the hero.</summary>
    static readonly Dictionary<int, Func<Hero, SuccessConfig, int>> heroValues = new()
    {
        [1] = static (hero, _) => hero.Level,
        [3] = static (hero, row) => Quests.GetQuests(hero).Done.Contains(row.Condition[0]) ? 1 : 0,
        [16] = static (hero, _) => hero.Saved<HeroData>().Days.Count,
        [(int)HeroActivity.VisitedPlace] = static (hero, row) => IsNearPlace(hero, row) ? 1 : 0,
        [50] = static (hero, _) => Realms.GetRealm(hero),
        [(int)HeroActivity.MadeFriend] = static (hero, _) => Friends.Count(hero),
        [60] = static (hero, _) => GetBestGemLevel(hero, 2), [61] = static (hero, _) => GetBestGemLevel(hero, 1),
        [7007] = static (hero, row) => GetEquipment(hero).Where(one => one.Value.Row.EquipPlace == row.Condition[0])
            .Select(one => EquipStrengthening.GetSlot(hero, one.Key).Level).DefaultIfEmpty().Max(),
        [7008] = static (hero, _) => GetEquipment(hero).Where(static one => one.Value.Row is { SuiteiD: > 0, EquipPlace: > 0 and <= SuitSlots })
            .GroupBy(static one => one.Value.Row.SuiteiD).Select(static suit => suit.Count()).DefaultIfEmpty().Max(),
        [7024] = static (hero, _) => ServerTables<SuccessConfig>.All.Count(row => IsReached(hero, row)),
    };

    readonly Dictionary<uint, HashSet<SuccessConfig>> changed = [];
    double lastCheck, lastSent;

    // Must run first, because other features may handle the conversation and stop the call.
    protected override int Order => -1000;

    static SortedDictionary<int, ItemStack> GetEquipment(Hero hero) => Packs.GetPack(hero, PackType.Equip);
    static string GetKey(SuccessConfig row) => $"{row.Type}_{string.Join('|', row.Condition)}";
    static int Count(Hero hero, SuccessConfig row) => hero.Saved<HeroData>().Counts.GetValueOrDefault(GetKey(row));
    internal static bool IsReached(Hero hero, SuccessConfig row) => Count(hero, row) >= row.NeedCnt;

    /// <summary>True if the hero has claimed all achievements that belong to this treasure.</summary>
    internal static bool HasClaimedAllFor(Hero hero, int treasure) =>
        ServerTables<SuccessConfig>.All.Where(row => row.MagicWeaponID == treasure).All(row => hero.Saved<HeroData>().Taken.Contains(row.ID));

    static bool IsNearPlace(Hero hero, SuccessConfig row) => row.Condition[0] == hero.MapID
        && row.Condition2.Split(',') is [var x, var y, ..]
        && Place.Of(hero).DistanceTo(new(hero.MapID, Numbers.ReadOr<int>(x), Numbers.ReadOr<int>(y))) <= PlaceDistance;

    /// <summary>The highest level of the hero's gems of this type, in the bag or in his equipment.</summary>
    static int GetBestGemLevel(Hero hero, int kind) =>
        Packs.GetPack(hero, PackType.Item).Values.Select(static one => one.Row)
            .Concat(Gems.GetAllGems(hero).Select(ServerTables<ItemConfig>.Get).OfType<ItemConfig>())
        .Where(row => row.Type == GemItemType && row.EffectValueA1 == kind).Select(static row => row.EffectValueB1).DefaultIfEmpty().Max();

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => hero.Saved<HeroData>().Days.Add(Clocks.Now.Date);
    public override void OnNewDay(Hero hero) => hero.Saved<HeroData>().Days.Add(Clocks.Now.Date);
    public override void OnDisconnected(Hero hero) => changed.Remove(hero.ID);

    public override void OnLogin(Hero hero)
    {
        CheckHero(hero);
        SendCounts(hero, ServerTables<SuccessConfig>.All.Where(row => Count(hero, row) > 0));
        SendClaimed(hero, ServerTables<SuccessConfig>.All.Select(static row => row.ID / BitsPerNumber).Distinct());
    }

    static void SendCounts(Hero hero, IEnumerable<SuccessConfig> achievements)
    {
        foreach (var chunk in achievements.DistinctBy(GetKey).Chunk(200))
            hero.Send(new HA340_tagMCSuccessInfoList
            {
                SuccessInfoList = [.. chunk.Select(row => new HA340_tagMCSuccessInfoList.tagMCSuccessInfo
                {
                    SuccType = (ushort)row.Type, Condition = $"[{(row.Condition.Length == 0 ? "0" : string.Join(',', row.Condition))}]",
                    CntValue = (uint)Count(hero, row),
                })],
            });
    }

    static void SendClaimed(Hero hero, IEnumerable<int> recordIndexes)
    {
        var data = hero.Saved<HeroData>();
        hero.Send(new HA342_tagMCSuccessFinishAwardRecordList
        {
            RecordList = [.. recordIndexes.Select(recordIndex => new HA342_tagMCSuccessFinishAwardRecordList.tagMCSuccessFinishAwardRecord
            {
                RecordIndex = (ushort)recordIndex, Record = PackBits(data.Taken, recordIndex), PassportRecord = PackBits(data.PassTaken, recordIndex),
            })],
        });
    }

    static uint PackBits(HashSet<int> taken, int recordIndex) =>
        taken.Where(id => id / BitsPerNumber == recordIndex).Aggregate(0u, static (bits, id) => bits | 1u << id % BitsPerNumber);

    public override bool TryTalk(Hero hero, int npc)
    {
        var met = hero.Saved<HeroData>().Met;
        if (met.Add(npc)) World.ReportActivity(hero, HeroActivity.TalkedTo, met.Count);
        return false;
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        foreach (var row in rows.Value[(int)activity].Where(row => row.Condition.Length == 0 || row.Condition[0] == targetId).DistinctBy(GetKey))
            UpdateCount(hero, row, maxValueActivities.Contains(activity) ? times : (int)Math.Min(int.MaxValue, (long)Count(hero, row) + times));
    }

    /// <summary>
    /// Counts activities for achievements of a festival, which count only on one day. <c>condition</c> is the number of the day, from 1.
    /// </summary>
    internal void CountForFestivalDay(Hero hero, HeroActivity activity, int times, int condition)
    {
        foreach (var row in rows.Value[(int)activity].Where(row => row.RedPacketID > 0 && row.Condition is [var day] && day == condition)
            .DistinctBy(GetKey))
            UpdateCount(hero, row, Count(hero, row) + times);
    }

    /// <summary>Resets achievements, so that they can be done again.</summary>
    internal void ResetAchievements(Hero hero, IEnumerable<int> ids)
    {
        SuccessConfig[] achievements = [.. ids.Select(ServerTables<SuccessConfig>.Get).OfType<SuccessConfig>()];
        foreach (var row in achievements)
        {
            hero.Saved<HeroData>().Counts.Remove(GetKey(row));
            hero.Saved<HeroData>().Taken.Remove(row.ID);
        }
        SendCounts(hero, achievements);
        SendClaimed(hero, achievements.Select(static row => row.ID / BitsPerNumber).Distinct());
    }

    /// <summary>Saves a count. It never decreases.</summary>
    void UpdateCount(Hero hero, SuccessConfig row, int count)
    {
        if (count <= Count(hero, row)) return;
        (changed.TryGetValue(hero.ID, out var achievements) ? achievements : changed[hero.ID] = []).Add(row);
        hero.Saved<HeroData>().Counts[GetKey(row)] = count;
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        if (now - lastCheck >= CheckSeconds)
        {
            lastCheck = now;
            foreach (var hero in World.Heroes) CheckHero(hero);
        }
        if (now - lastSent < SendSeconds) return;
        lastSent = now;
        foreach (var hero in World.Heroes) if (changed.Remove(hero.ID, out var achievements)) SendCounts(hero, achievements);
    }

    void CheckHero(Hero hero)
    {
        foreach (var (kind, value) in heroValues) foreach (var row in rows.Value[kind]) if (!IsReached(hero, row))
            UpdateCount(hero, row, value(hero, row));
        var heardBells = hero.SavedToday<HeardBells>().Bells;
        foreach (int bell in bells)
        {
            if ((NpcTalk.GetPoint(bell, hero.MapID) ?? NpcTalk.GetNpcPlace(bell, hero.MapID)) is not { } at
                || Place.Of(hero).DistanceTo(at) > BellDistance) continue;
            ReturnScrolls.SaveBell(hero);
            if (heardBells.Add(bell)) World.ReportActivity(hero, HeroActivity.HeardBell, heardBells.Count);
        }
    }

    void Answer(Hero hero, CA542_tagMCGetSuccessAward request)
    {
        var data = hero.Saved<HeroData>();
        if (ServerTables<SuccessConfig>.Get((int)Math.Min(request.SuccID, int.MaxValue)) is not { } row || !IsReached(hero, row)) return;
        bool isPass = request.IsPassport == 1;
        if (isPass && Orders.GetBoughtCount(hero, PassProduct) == 0 || (isPass ? data.PassTaken : data.Taken).Contains(row.ID)) return;
        if (!isPass && row.RedPacketID > 0 && !World.Get<RedPackets>().TryGiveForHero(hero, row.RedPacketID)) return;
        (isPass ? data.PassTaken : data.Taken).Add(row.ID);
        GiveReward(hero, new(row), isPass);
        SendClaimed(hero, [row.ID / BitsPerNumber]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void GiveReward(Hero hero, Achievement achievement, bool isPass)
    {
        World.Get<Mail>().GiveOrMail(hero, (isPass ? achievement.rewardItemBP : achievement.rewardItem)
            .Select(static one => new Gift(one.id, one.count)));
        if (isPass) return;
        foreach (var money in achievement.rewardCurrency) World.Get<Wallet>().Add(hero, (Money)money.id, (uint)money.count);
        if (achievement.rewardExp > 0) World.Get<Experience>().AddExp(hero, (uint)achievement.rewardExp);
    }

    /// <summary>Each claimed achievement gives permanent attributes.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int id in hero.Saved<HeroData>().Taken)
            if (ServerTables<SuccessConfig>.Get(id)?.AwardAttribute is [var property, var value, ..]) sum.Add(property, value);
    }
}
