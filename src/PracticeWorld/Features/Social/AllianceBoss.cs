namespace PracticeWorld.Features;

/// <summary>
/// Two bosses that all guilds fight together in the evening. Damage counts for the guild, and the attack buff that one member buys applies to all
/// of them.
/// </summary>
sealed class AllianceBoss : GroupBossFight
{
    const int Function = FuncIds.AllianceBoss, NpcsPerGuild = 5, MaxTokens = 30, MinTokens = 10, TokensPerRank = 8, Stones = 6;

    static int MaxInspires => ServerTables.Number("LeagueBOSSReward1", 2);
    static int MinMembersForAuction => ServerTables.Number("LeagueBOSSNumber1");

    protected override int Map => MapIds.AllianceBoss;
    protected override int[] BossIds => field ??= ConfigParse.GetMultipleStr<int>(ServerTables.Text("AllianceBoss"))!;
    protected override Place BossPosition => new(MapIds.AllianceBoss, 31, 23);
    protected override bool CanTakePart(Hero hero) => Functions.IsOpen(hero, Function) && World.Get<Guilds>().GetGuild(hero) is not null;
    protected override string? AdmitHero(Hero hero, int line) =>
        World.Get<Guilds>().GetGuild(hero) is null ? "DailyQuestwinUnionLimit" : base.AdmitHero(hero, line);

    protected override uint GetSide(Instance instance, uint playerId) => World.Get<Guilds>().GetGuild(playerId)?.Id ?? 0;
    protected override uint GetGuildId(uint side) => side;
    protected override string GetSideName(Instance instance, uint side) =>
        World.Get<Guilds>().All.FirstOrDefault(guild => guild.Id == side)?.Name ?? "";

    protected override IEnumerable<PersonInfo> GetNpcGuests(Hero first) => World.Get<Guilds>().All
        .SelectMany(static guild => guild.Members.Where(static one => one.IsSimulated && !Guilds.IsOffline(one)).Take(NpcsPerGuild))
        .Select(World.Get<PlayerDirectory>().Describe)
        .OrderBy(static _ => Chance.Int(0, 1000)).ToArray();

    int CountMembers(Instance instance, Hero hero) =>
        instance.Visitors.Concat(instance.Guests.Select(static guest => guest.Person.ID)).Count(playerId =>
            GetSide(instance, playerId) == GetSide(instance, hero.ID));

    /// <summary>Each member gets tokens and stones. A chest and whetstones are auctioned for the guild if enough members took part.</summary>
    protected override (Gift[] Own, Gift[] Shared) GetRewards(Instance instance, Hero hero, int rank)
    {
        var itemIds = ConfigParse.GetMultipleStr<int>(ServerTables.Text("AllianceBoss", 2 + (int)instance.Key));
        if (itemIds is not [var token, var chest, var whetstone, var stone]) return ([], []);
        Gift[] gifts = [new(token, Math.Max(MinTokens, MaxTokens - TokensPerRank * (rank - 1))), new(stone, Math.Max(1, 4 - rank))];
        return (gifts, CountMembers(instance, hero) < MinMembersForAuction ? [] : [new(chest), new(whetstone, Math.Max(1, Stones - rank))]);
    }

    protected override Dictionary<string, object> GetMissionData(Instance instance, Hero hero)
    {
        var dictionary = base.GetMissionData(instance, hero);
        (dictionary["myMenberCnt"], dictionary["IsEncourage"]) =
            (CountMembers(instance, hero), fights[instance.Key].InspireCounts.GetValueOrDefault(hero.ID));
        return dictionary;
    }

    protected override Dictionary<string, object> GetResultData(Instance instance, Hero hero, int rank, bool won, Gift[] gifts, Gift[] shared)
    {
        var dictionary = base.GetResultData(instance, hero, rank, won, gifts, shared);
        dictionary["memberCnt"] = CountMembers(instance, hero);
        return dictionary;
    }

    protected override bool CanInspire(Instance instance, Hero hero) => fights[instance.Key].InspireCounts.GetValueOrDefault(hero.ID) < MaxInspires;

    /// <summary>Buying the attack buff also gives the hero a small reward.</summary>
    protected override void OnInspired(Instance instance, Hero hero)
    {
        fights[instance.Key].InspireCounts[hero.ID] = fights[instance.Key].InspireCounts.GetValueOrDefault(hero.ID) + 1;
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(ItemCells.Read(ServerTables.Text("LeagueBOSSReward1"))));
    }

    /// <summary>Sends whether the boss that is open now was already defeated.</summary>
    protected override void SendState(Hero hero)
    {
        bool isDefeated = Enumerable.Range(0, BossIds.Length).Any(line => IsOpen(line) && IsBossDead(line));
        hero.Send(new HA40C_tagGCAllFamilyBossInfo { IsEnd = (byte)(isDefeated ? 1 : 0) });
    }
}
