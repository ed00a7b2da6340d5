using System.Text.Json.Serialization;
using Vexal.UI;
using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>
/// Treasures of the hero and their levels. Some are won in boss fights, some come with the hero's level or VIP rank, and others require certain
/// equipment.
/// </summary>
sealed class Treasures : Feature
{
    /// <summary>Treasure ids.</summary>
    internal const int Gourd = 101, Lid = 102, Kettle = 301;
    internal const int Calendar = 304;
    const int KettleLevel = 55, Abacus = 303;
    const int FirstDemonTreasure = 200, FirstDemonBoss = 42000, StoryBoss = 41020;
    const int StoryCategory = 1, DemonCategory = 2, FirstEquipmentTreasure = 305, BitsPerNumber = 31;
    const byte EquipmentRewardType = 6;

    internal sealed class TreasureProgress { public int Level;
                                             [JsonPropertyName("Passed")] public int DefeatedBosses; }

    sealed class HeroData
    {
        public Dictionary<int, TreasureProgress> Treasures = [];
        /// <summary>Rewards that were claimed for wearing certain equipment.</summary>
        public HashSet<int> Shown = [];
        /// <summary>Level of the abacus treasure, which raises damage to monsters.</summary>
        [JsonPropertyName("Strike")] public int AbacusLevel = 1;
        /// <summary>Experience of the abacus treasure since its last level.</summary>
        [JsonPropertyName("Counted")] public long AbacusExp;
    }

    readonly HashSet<uint> abacusWatchers = [];

    static TreasureProgress GetProgress(Hero hero, int treasure) =>
        hero.Saved<HeroData>().Treasures.TryGetValue(treasure, out var progress) ? progress : hero.Saved<HeroData>().Treasures[treasure] = new();
    internal static bool Has(Hero hero, int treasure) => hero.Saved<HeroData>().Treasures.GetValueOrDefault(treasure) is { Level: > 0 };
    /// <summary>Number of the hero's treasures by category.</summary>
    internal static IEnumerable<KeyValuePair<int, int>> CountByCategory(Hero hero) =>
        hero.Saved<HeroData>().Treasures.Where(static one => one.Value.Level > 0)
        .CountBy(static one => ServerTables<TreasureConfig>.Get(one.Key)?.Category ?? 0);
    internal static int GetDefeatedBosses(Hero hero, int treasure) =>
        hero.Saved<HeroData>().Treasures.GetValueOrDefault(treasure)?.DefeatedBosses ?? 0;
    static TreasureUpConfig? GetRow(int treasure, int level) =>
        ServerTables<TreasureUpConfig>.All.FirstOrDefault(row => row.MWID == treasure && row.LV == level);

    static bool IsOfCategory(int treasure, TreasureCategory? category) =>
        category is null || ServerTables<TreasureConfig>.Get(treasure)?.Category == (int)category;

    /// <summary>Passive skills of the hero's treasures. They differ by job.</summary>
    internal static IEnumerable<int> GetSkills(Hero hero, TreasureCategory? category = null) => hero.Saved<HeroData>().Treasures
        .Where(one => one.Value.Level > 0 && IsOfCategory(one.Key, category))
        .Select(one => GetRow(one.Key, 1)?.UnLockSkill.ElementAtOrDefault(hero.Job - 1) ?? 0).Where(static skill => skill > 0);

    public override void OnHeroCreated(Hero hero) => AddStoryTreasures(hero);
    /// <summary>Heroes whom an earlier version has created didn't get them.</summary>
    public override void OnStarted() { foreach (var hero in World.Accounts.Heroes) AddStoryTreasures(hero); }

    /// <summary>
    /// A hero who starts at a higher level has the treasures of the story whose quests and fights lie behind him. If he has done the quests
    /// himself since then, he must still fight for the treasure.
    /// </summary>
    void AddStoryTreasures(Hero hero)
    {
        if (hero.StartLevel <= 1) return;
        foreach (var row in ServerTables<TreasureConfig>.All.Where(row => row.Category == StoryCategory && row.ChallengeLevel < hero.StartLevel))
            if (!Has(hero, row.ID) && GetClues(row.ID).All(quest => Quests.GetLevel(quest.TaskID) < hero.StartLevel)) AddTreasure(hero, row.ID);
    }

    public override void OnLogin(Hero hero)
    {
        AddByLevelAndVip(hero);
        foreach (int skill in GetSkills(hero)) World.Get<Skills>().SendSkill(hero, 0, skill);
        SendTreasures(hero, hero.Saved<HeroData>().Treasures.Keys);
        SendAbacus(hero);
        SendClaimedRewards(hero);
    }

    internal static void SendTreasures(Hero hero, IEnumerable<int> treasures) => hero.Send(new HA352_tagMCMagicWeaponLVInfo
    {
        InfoList = [.. treasures.Select(id => new HA352_tagMCMagicWeaponLVInfo.tagMCMagicWeaponInfo
        {
            MWID = (uint)id, LV = (byte)GetProgress(hero, id).Level, FBPassLV = (byte)GetProgress(hero, id).DefeatedBosses,
            IsWear = (byte)(KingTreasures.IsEquipped(hero, id) ? 1 : 0),
        })],
    });

    static void SendClaimedRewards(Hero hero) => hero.Send(new HA348_tagMCXBXZAwardRecordList
    {
        RecordList = [.. hero.Saved<HeroData>().Shown.GroupBy(static id => id / BitsPerNumber).Select(static group =>
            new HA348_tagMCXBXZAwardRecordList.tagRecord { RecordIndex = (ushort)group.Key,
                Record = group.Aggregate(0u, static (sum, id) => sum | 1u << id % BitsPerNumber) })],
    });

    public override void OnLevelUp(Hero hero) => AddByLevelAndVip(hero);

    /// <summary>Adds treasures that come with the hero's level or VIP rank.</summary>
    internal void AddByLevelAndVip(Hero hero)
    {
        if (hero.Level >= KettleLevel && !Has(hero, Kettle)) AddTreasure(hero, Kettle);
        foreach (var (treasure, rank) in ConfigParse.GetDic<int, int>(ServerTables<FuncConfigConfig>.Get("TreasureGetVipLv")?.Numerical1) ?? [])
            if (Vip.Rank(hero) >= rank && !Has(hero, treasure)) AddTreasure(hero, treasure);
    }

    /// <summary>Adds a treasure or raises its level. Its skill is sent first, because the client shows the skill's name with the treasure.</summary>
    internal void AddTreasure(Hero hero, int treasure, int level = 1)
    {
        GetProgress(hero, treasure).Level = level;
        if (!hero.IsInWorld) return;
        if (level == 1 && GetRow(treasure, 1)?.UnLockSkill.ElementAtOrDefault(hero.Job - 1) is > 0 and var skill)
            World.Get<Skills>().SendSkill(hero, 0, skill);
        SendTreasures(hero, [treasure]);
        ReikiRoots.SendFreePoints(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    static TreasureConfig? GetTreasureOfLine(int line) =>
        ServerTables<TreasureConfig>.All.FirstOrDefault(row => row.MapId == MapIds.TreasureHall && row.LineId == line);
    static int GetBossCount(int treasure) =>
        ServerTables<TreasureDungeonConfig>.All.Where(row => row.MWID == treasure).Select(static row => row.Level)
            .DefaultIfEmpty(1).Max();

    /// <summary>NPC id of the next boss that guards this treasure; 0 if the hero can't fight for it now.</summary>
    internal static int GetNextBoss(Hero hero, int line) =>
        GetTreasureOfLine(line) is not { } row || Has(hero, row.ID) || !IsAvailable(hero, row) || !HasFinishedClues(hero, row.ID) ? 0
        : row.Category == DemonCategory ? FirstDemonBoss + (row.ID - FirstDemonTreasure) * 10 + GetDefeatedBosses(hero, row.ID) + 1 : StoryBoss;

    /// <summary>Counts a defeated boss. After the last one the hero gets the treasure. Returns how many he has defeated.</summary>
    internal int CountDefeatedBoss(Hero hero, int line)
    {
        if (GetTreasureOfLine(line) is not { } row) return 0;
        int defeatedBosses = GetProgress(hero, row.ID).DefeatedBosses = Math.Min(GetDefeatedBosses(hero, row.ID) + 1, GetBossCount(row.ID));
        if (defeatedBosses == GetBossCount(row.ID) && !Has(hero, row.ID)) AddTreasure(hero, row.ID); else SendTreasures(hero, [row.ID]);
        World.Get<HeroHealth>().SendAttributes(hero);
        return defeatedBosses;
    }

    /// <summary>True if the hero has the previous treasure and the required level.</summary>
    internal static bool IsAvailable(Hero hero, TreasureConfig row) =>
        (row.PreTreasure == 0 || Has(hero, row.PreTreasure)) && (row.Category != DemonCategory || hero.Level >= row.ChallengeLevel);

    /// <summary>The quests that lead to this treasure.</summary>
    static IEnumerable<TaskListConfig> GetClues(int treasure) =>
        ServerTables<TaskListConfig>.All.Where(quest => quest.FabaoID == treasure && quest.clue > 0);

    internal static bool HasFinishedClues(Hero hero, int treasure) =>
        GetClues(treasure).All(quest => Quests.GetQuests(hero).Done.Contains(quest.TaskID));

    /// <summary>Sends the current quest that leads to this treasure. The client then takes the hero to its goal.</summary>
    void Answer(Hero hero, CA512_tagCMThinkMagicWeapon request)
    {
        if (GetClues((int)request.MWID).FirstOrDefault(quest => Quests.GetQuests(hero).Running.ContainsKey(quest.TaskID)) is { } clue)
            World.Get<Quests>().SendQuest(hero, clue.TaskID);
    }

    /// <summary>Gives a treasure when the hero has claimed all of its equipment rewards.</summary>
    void Answer(Hero hero, CA50E_tagCMOpenMagicWeapon request)
    {
        int treasure = (int)request.MWID;
        TreasureFindHostConfig[] rewards = [.. ServerTables<TreasureFindHostConfig>.All.Where(row => row.MagicWeaponID == treasure)];
        if (treasure >= FirstEquipmentTreasure && rewards.Length > 0 && !Has(hero, treasure)
            && rewards.All(row => hero.Saved<HeroData>().Shown.Contains(row.ID))) AddTreasure(hero, treasure);
    }

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        if (request.RewardType != EquipmentRewardType || ServerTables<TreasureFindHostConfig>.Get((int)request.DataEx) is not { } row
            || !Functions.IsOpen(hero, FuncIds.EquipmentTreasures)) return;
        if (hero.Saved<HeroData>().Shown.Contains(row.ID) || !row.Equipment.Any(one => HasEquipment(hero, one))) return;
        hero.Saved<HeroData>().Shown.Add(row.ID);
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(row.Items));
        foreach (var money in row.Moneys) World.Get<Wallet>().Add(hero, (Money)money.id, (uint)money.count);
        SendClaimedRewards(hero);
    }

    static bool HasEquipment(Hero hero, HostEquipment equipment) =>
        Packs.GetPack(hero, PackType.Equip).Values.Any(piece => equipment.Fits(piece.Row));

    /// <summary>Raises the kettle to its second level when all of its achievements are done.</summary>
    void Answer(Hero hero, CA515_tagCMMagicWeaponUp request)
    {
        if (request.MWID == Kettle && GetProgress(hero, Kettle).Level == 1 && Achievements.HasClaimedAllFor(hero, Kettle))
            AddTreasure(hero, Kettle, 2);
    }

    void Answer(Hero hero, CA805_tagCMVIPKillNPCLVInfoSwitch request)
    {
        if (request.IsOn == 0) { abacusWatchers.Remove(hero.ID); return; }
        abacusWatchers.Add(hero.ID);
        SendAbacus(hero);
    }

    static void SendAbacus(Hero hero) =>
        hero.Send(new HA606_tagMCVIPKillNPCLVInfo { KillLV = (ushort)hero.Saved<HeroData>().AbacusLevel,
            KillLVExp = (uint)hero.Saved<HeroData>().AbacusExp });

    /// <summary>Killed monsters raise the level of the abacus.</summary>
    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (!Has(hero, Abacus) || ServerTables<NPCConfig>.Get(npc) is not { } monster) return;
        var (heroData, before) = (hero.Saved<HeroData>(), hero.Saved<HeroData>().AbacusLevel);
        heroData.AbacusExp += monster.SP;
        while (ServerTables<VIPKillNPCConfig>.Get(heroData.AbacusLevel + 1) is not null
            && ServerTables<VIPKillNPCConfig>.Get(heroData.AbacusLevel) is { NeedExp: > 0 and var neededExp } && heroData.AbacusExp >= neededExp)
            (heroData.AbacusLevel, heroData.AbacusExp) = (heroData.AbacusLevel + 1, heroData.AbacusExp - neededExp);
        if (heroData.AbacusLevel > before || abacusWatchers.Contains(hero.ID)) SendAbacus(hero);
        if (heroData.AbacusLevel > before) World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void OnDisconnected(Hero hero) => abacusWatchers.Remove(hero.ID);

    public override void AddAttributes(Hero hero, HeroAttributes sum) => AddAttributesOf(hero, sum, null);

    /// <summary>Adds the attributes of all treasures, or only of those of one category.</summary>
    internal static void AddAttributesOf(Hero hero, HeroAttributes sum, TreasureCategory? category)
    {
        sum.AddSkillPower(GetSkills(hero, category));
        foreach (var (id, progress) in hero.Saved<HeroData>().Treasures.Where(one => IsOfCategory(one.Key, category)))
        {
            foreach (var step in ServerTables<TreasureUpConfig>.All.Where(row => row.MWID == id && row.LV <= progress.Level
                && id is not (Abacus or Calendar)))
            {
                foreach (var (property, value) in step.Attributes) sum.Add(property, value);
                sum.AdditionalPower += step.PowerEx;
            }
            foreach (var floor in ServerTables<TreasureDungeonConfig>.All.Where(row => row.MWID == id && row.Level <= progress.DefeatedBosses))
                foreach (var (property, value) in floor.Attributes) sum.Add(property, value);
        }
        if (IsOfCategory(Abacus, category) && Has(hero, Abacus)
            && ServerTables<VIPKillNPCConfig>.Get(hero.Saved<HeroData>().AbacusLevel) is { } abacusRow)
            sum.Add(HeroAttributes.MonsterDamage, abacusRow.MinAtk);
    }
}
