namespace PracticeWorld.Features;

/// <summary>
/// Rewards for the first kill of each boss on this server, during the server's first days. The first killer gets a reward by mail, every player
/// can then claim diamonds, and each player can claim a reward for his own first kill. Unclaimed rewards are sent by mail when the event ends.
/// </summary>
sealed class BossFirstKills : Feature
{
    const byte RecordType = 31, ServerAward = 0;
    const int KilledDigit = 1, ServerAwardDigit = 10, OwnAwardDigit = 100;

    sealed class FirstKill { public string Name = ""; public DateTime When; }

    /// <summary>The server's first kills by NPC id.</summary>
    sealed class FirstKills { public Dictionary<int, FirstKill> Firsts = []; }
    /// <summary>
    /// By NPC id, three decimal digits in the format of the client. Ones: the hero has killed the boss. Tens: he has claimed the diamonds that
    /// every player gets. Hundreds: he has claimed the reward for his own kill.
    /// </summary>
    sealed class KillRewards { public Dictionary<int, int> States = []; }

    Dictionary<int, FirstKill> KillsByNpc => World.Saved<FirstKills>().Firsts;
    static Dictionary<int, int> GetStates(Hero hero) => hero.Saved<KillRewards>().States;
    static bool HasDigit(Hero hero, int kind, int digit) => GetStates(hero).GetValueOrDefault(kind) / digit % 10 != 0;
    static int DurationDays => ServerTables.Number("OSCBillboardOpen", 2);
    DateTime EndDate => World.Accounts.Opened.Date.AddDays(DurationDays);
    bool IsActive => Clocks.Now < EndDate;

    public override void OnLogin(Hero hero)
    {
        if (!IsActive && hero.Created < EndDate) MailUnclaimedRewards(hero);
        SendStates(hero, ServerTables<BOSSFirstKillConfig>.All.Select(static row => row.NPCID));
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);

    static void SendStates(Hero hero, IEnumerable<int> kinds) => hero.Send(new HAB01_tagMCBossFirstKillStateInfo
    {
        FirstKillStateList = [.. kinds.Select(kind => new HAB01_tagMCBossFirstKillStateInfo.tagMCBossFirstKillState
        {
            NPCID = (uint)kind, FKState = (uint)GetStates(hero).GetValueOrDefault(kind),
        })],
    });

    void SendFirstKills(Hero hero, IEnumerable<int> kinds) => hero.Send(new HA003_tagUniversalGameRecInfo
    {
        Type = RecordType,
        UniversalGameRec = [.. kinds.Where(KillsByNpc.ContainsKey).Select(kind => new HA003_tagUniversalGameRecInfo.tagUniversalGameRec
        {
            Time = ServerTime.ToTimestamp(KillsByNpc[kind].When), Value1 = (uint)kind,
            StrValue1 = "", StrValue2 = $"{KillsByNpc[kind].When:yyyy-MM-dd HH:mm}", StrValue3 = KillsByNpc[kind].Name,
        })],
    });

    void Answer(Hero hero, CA001_tagViewUniversalGameRec request) { if (request.ViewType == RecordType) SendFirstKills(hero, KillsByNpc.Keys); }

    /// <summary>Kills inside instances don't count.</summary>
    public override void OnNpcKilled(Hero hero, int npc)
    {
        if (hero.InstanceId != 0 || !IsActive || ServerTables<BOSSFirstKillConfig>.Get(npc) is not { } row) return;
        if (!HasDigit(hero, npc, KilledDigit)) SetDigit(hero, npc, KilledDigit);
        if (!KillsByNpc.TryAdd(npc, new() { Name = hero.Name, When = Clocks.Now })) return;
        var items = Gift.FromItems(row.ServerFirstReward);
        World.Get<Mail>().Send(hero, "FirstKill_First", items, hero.Name,
            UIHelper.GetNameInSentence(ServerTables<NPCConfig>.Get(npc)!.charName));
        World.Get<Notices>().SendToAll("FirstKill_News", hero.Name, $"{npc}");
        foreach (var one in World.OnlineHeroes) SendFirstKills(one, [npc]);
    }

    static void SetDigit(Hero hero, int kind, int digit)
    {
        GetStates(hero)[kind] = GetStates(hero).GetValueOrDefault(kind) + digit;
        SendStates(hero, [kind]);
    }

    /// <summary>
    /// Returns the server-wide reward or the one for the hero's own kill, and marks it as claimed. Empty if it isn't earned or was claimed
    /// before.
    /// </summary>
    IEnumerable<Gift> TakeReward(Hero hero, BOSSFirstKillConfig row, int digit)
    {
        const int boundDiamonds = 2102;
        if (HasDigit(hero, row.NPCID, digit)
            || !(digit == ServerAwardDigit ? KillsByNpc.ContainsKey(row.NPCID) : HasDigit(hero, row.NPCID, KilledDigit)))
            return [];
        SetDigit(hero, row.NPCID, digit);
        return digit == ServerAwardDigit ? [new(boundDiamonds, row.PerPlayerMoneyAward)] : Gift.FromItems(row.PersonalReward);
    }

    void Answer(Hero hero, CA901_tagCGGetBossFirstKillAward request)
    {
        if (IsActive && ServerTables<BOSSFirstKillConfig>.Get((int)Math.Min(request.NPCID, int.MaxValue)) is { } row)
            World.Get<Mail>().GiveOrMail(hero, TakeReward(hero, row, request.AwardType == ServerAward ? ServerAwardDigit : OwnAwardDigit));
    }

    /// <summary>After the event: sends unclaimed rewards by mail.</summary>
    void MailUnclaimedRewards(Hero hero)
    {
        var unclaimed = ServerTables<BOSSFirstKillConfig>.All.SelectMany(row =>
            TakeReward(hero, row, OwnAwardDigit).Concat(TakeReward(hero, row, ServerAwardDigit)))
            .ToArray();
        var gifts = unclaimed.GroupBy(static gift => gift.Item).Select(static same => new Gift(same.Key, same.Sum(static gift => gift.Count)))
            .ToArray();
        if (gifts.Length > 0) World.Get<Mail>().Send(hero, "FirstKill_Over", gifts);
    }
}
