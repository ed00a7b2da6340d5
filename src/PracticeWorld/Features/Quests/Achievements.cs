using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Achievements and their rewards. Most are counted by <see cref="OnActivity"/>. Values of the hero, such as his level, are checked regularly.
/// </summary>
sealed class Achievements : Feature
{
    const int BitsPerNumber = 31, PassProduct = 117, PlaceDistance = 6, BellDistance = 16, SuitSlots = 8, GemItemType = 25;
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
        [HeroActivity.ReadWords, HeroActivity.ClimbedHouse, HeroActivity.ClimbedTower, HeroActivity.ThrewSixes, HeroActivity.TalkedTo, HeroActivity.HeardBell, HeroActivity.Rode,
            HeroActivity.WonForBankInRow, HeroActivity.FoughtForBoth];

    static readonly Lazy<ILookup<int, SuccessConfig>> rows = new(static () => ServerTables<SuccessConfig>.All.ToLookup(static row => row.Type));

    /// <summary>Achievement types that depend on a value of the hero.</summary>
    static readonly Dictionary<int, Func<Hero, SuccessConfig, int>> heroValues = new()
    {
        [1] = static (hero, _) => hero.Level,
        [3] = static (hero, row) => Quests.GetQuests(hero).Done.Contains(row.Condition[0]) ? 1 : 0,
        [16] = static (hero, _) => hero.Saved<HeroData>().Days.Count,
        [(int)HeroActivity.StoodAt] = static (hero, row) => IsNearPlace(hero, row) ? 1 : 0,
        [50] = static (hero, _) => Realms.GetRealm(hero),
        [(int)HeroActivity.MadeFriend] = static (hero, _) => Friends.Count(hero),
        [60] = static (hero, _) => Gem(hero, 2), [61] = static (hero, _) => Gem(hero, 1),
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
    static int Gem(Hero hero, int kind) =>
        Packs.GetPack(hero, PackType.Item).Values.Select(static one => one.Row)
            .Concat(Gems.GetAllGems(hero).Select(ServerTables<ItemConfig>.Get).OfType<ItemConfig>())
        .Where(row => row.Type == GemItemType && row.EffectValueA1 == kind).Select(static row => row.EffectValueB1).DefaultIfEmpty().Max();

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => hero.Saved<HeroData>().Days.Add(Clocks.Device.Date);
    public override void OnNewDay(Hero hero) => hero.Saved<HeroData>().Days.Add(Clocks.Device.Date);
    public override void OnDisconnected(Hero hero) => changed.Remove(hero.ID);

    public override void OnLogin(Hero hero)
    {
        CheckHero(hero);
        SendCounts(hero, ServerTables<SuccessConfig>.All.Where(row => Count(hero, row) > 0));
        SendClaimed(hero, ServerTables<SuccessConfig>.All.Select(static row => row.ID / BitsPerNumber).Distinct());
    }

    static void SendCounts(Hero hero, IEnumerable<SuccessConfig> some)
    {
        foreach (var part in some.DistinctBy(GetKey).Chunk(200))
            hero.Send(new HA340_tagMCSuccessInfoList
            {
                SuccessInfoList = [.. part.Select(row => new HA340_tagMCSuccessInfoList.tagMCSuccessInfo
                {
                    SuccType = (ushort)row.Type, Condition = $"[{(row.Condition.Length == 0 ? "0" : string.Join(',', row.Condition))}]",
                    CntValue = (uint)Count(hero, row),
                })],
            });
    }

    static void SendClaimed(Hero hero, IEnumerable<int> words)
    {
        var owned = hero.Saved<HeroData>();
        hero.Send(new HA342_tagMCSuccessFinishAwardRecordList
        {
            RecordList = [.. words.Select(word => new HA342_tagMCSuccessFinishAwardRecordList.tagMCSuccessFinishAwardRecord
            {
                RecordIndex = (ushort)word, Record = PackBits(owned.Taken, word), PassportRecord = PackBits(owned.PassTaken, word),
            })],
        });
    }

    static uint PackBits(HashSet<int> taken, int word) =>
        taken.Where(id => id / BitsPerNumber == word).Aggregate(0u, static (bits, id) => bits | 1u << id % BitsPerNumber);

    public override bool TryTalk(Hero hero, int npc)
    {
        var met = hero.Saved<HeroData>().Met;
        if (met.Add(npc)) World.ReportActivity(hero, HeroActivity.TalkedTo, met.Count);
        return false;
    }

    public override void OnActivity(Hero hero, HeroActivity deed, int times, int what)
    {
        foreach (var row in rows.Value[(int)deed].Where(row => row.Condition.Length == 0 || row.Condition[0] == what).DistinctBy(GetKey))
            UpdateCount(hero, row, maxValueActivities.Contains(deed) ? times : (int)Math.Min(int.MaxValue, (long)Count(hero, row) + times));
    }

    /// <summary>
    /// Counts activities for achievements of a festival, which count only on one day. <c>condition</c> is the number of the day, from 1.
    /// </summary>
    internal void CountForFestivalDay(Hero hero, HeroActivity deed, int times, int condition)
    {
        foreach (var row in rows.Value[(int)deed].Where(row => row.RedPacketID > 0 && row.Condition is [var at] && at == condition)
            .DistinctBy(GetKey))
            UpdateCount(hero, row, Count(hero, row) + times);
    }

    /// <summary>Resets achievements, so that they can be done again.</summary>
    internal void ResetAchievements(Hero hero, IEnumerable<int> ids)
    {
        SuccessConfig[] some = [.. ids.Select(ServerTables<SuccessConfig>.Get).OfType<SuccessConfig>()];
        foreach (var row in some)
        {
            hero.Saved<HeroData>().Counts.Remove(GetKey(row));
            hero.Saved<HeroData>().Taken.Remove(row.ID);
        }
        SendCounts(hero, some);
        SendClaimed(hero, some.Select(static row => row.ID / BitsPerNumber).Distinct());
    }

    /// <summary>Saves a count. It never decreases.</summary>
    void UpdateCount(Hero hero, SuccessConfig row, int count)
    {
        if (count <= Count(hero, row)) return;
        (changed.TryGetValue(hero.ID, out var some) ? some : changed[hero.ID] = []).Add(row);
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
        foreach (var hero in World.Heroes) if (changed.Remove(hero.ID, out var some)) SendCounts(hero, some);
    }

    void CheckHero(Hero hero)
    {
        foreach (var (kind, value) in heroValues) foreach (var row in rows.Value[kind]) if (!IsReached(hero, row))
            UpdateCount(hero, row, value(hero, row));
        var heard = hero.SavedToday<HeardBells>().Bells;
        foreach (int bell in bells)
        {
            if ((NpcTalk.GetPoint(bell, hero.MapID) ?? NpcTalk.GetNpcPlace(bell, hero.MapID)) is not { } at
                || Place.Of(hero).DistanceTo(at) > BellDistance) continue;
            ReturnScrolls.SaveBell(hero);
            if (heard.Add(bell)) World.ReportActivity(hero, HeroActivity.HeardBell, heard.Count);
        }
    }

    void Answer(Hero hero, CA542_tagMCGetSuccessAward request)
    {
        var owned = hero.Saved<HeroData>();
        if (ServerTables<SuccessConfig>.Get((int)Math.Min(request.SuccID, int.MaxValue)) is not { } row || !IsReached(hero, row)) return;
        bool pass = request.IsPassport == 1;
        if (pass && Orders.GetBoughtCount(hero, PassProduct) == 0 || (pass ? owned.PassTaken : owned.Taken).Contains(row.ID)) return;
        if (!pass && row.RedPacketID > 0 && !World.Get<RedPackets>().TryGiveForHero(hero, row.RedPacketID)) return;
        (pass ? owned.PassTaken : owned.Taken).Add(row.ID);
        Pay(hero, new(row), pass);
        SendClaimed(hero, [row.ID / BitsPerNumber]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Pay(Hero hero, Achievement deed, bool pass)
    {
        World.Get<Mail>().GiveOrMail(hero, (pass ? deed.rewardItemBP : deed.rewardItem).Select(static one => new Gift(one.id, one.count)));
        if (pass) return;
        foreach (var money in deed.rewardCurrency) World.Get<Wallet>().Add(hero, (Money)money.id, (uint)money.count);
        if (deed.rewardExp > 0) World.Get<Experience>().AddExp(hero, (uint)deed.rewardExp);
    }

    /// <summary>Each claimed achievement gives permanent attributes.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (int id in hero.Saved<HeroData>().Taken)
            if (ServerTables<SuccessConfig>.Get(id)?.AwardAttribute is [var property, var value, ..]) sum.Add(property, value);
    }
}
