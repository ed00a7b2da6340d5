namespace PracticeWorld.Features;

/// <summary>Gems in equipment slots: inserting, removing and upgrading.</summary>
sealed class Gems : Feature
{
    const int Function = FuncIds.Gems, SocketCount = 4, VipSocket = 3, VipSocketInRecords = 10, GemItemType = 25, UpgradeWithDiamonds = 0;

    sealed class HeroData { public Dictionary<int, int[]> Places = []; }

    public override void OnLogin(Hero hero) => SendGems(hero, hero.Saved<HeroData>().Places.Keys);

    static void SendGems(Hero hero, IEnumerable<int> places) => hero.Send(new HA3BC_tagMCStoneInfo
    {
        InfoList = [.. places.Select(place => new HA3BC_tagMCStoneInfo.tagMCStoneMsg
        {
            EquipPlace = (byte)place, MaxStoneCount = SocketCount,
            StoneInfo = [.. hero.Saved<HeroData>().Places[place].Select(static gem => (uint)gem)], StoneBind = new byte[SocketCount],
        })],
    });

    static string? GetSetting(string key, int cell = 1) =>
        ServerTables<FuncConfigConfig>.Get(key) is { } row ? cell == 1 ? row.Numerical1 : cell == 2 ? row.Numerical2 : row.Numerical3 : null;
    static int[] List(string? text) => [.. (text ?? "").Split('|').Select(static one => Numbers.ReadOr<int>(one))];

    /// <summary>The index of the socket; below 0 if the hero has not unlocked it.</summary>
    static int GetSocket(Hero hero, int place, int hole)
    {
        if (!Functions.IsOpen(hero, Function) || !Packs.GetPack(hero, PackType.Equip).TryGetValue(place, out var piece)) return -1;
        // The last socket requires a VIP rank.
        if (hole is VipSocketInRecords or VipSocket) return Vip.Rank(hero) >= List(GetSetting("GemOpenVip"))[0] ? VipSocket : -1;
        if (hole is < 0 or > VipSocket) return -1;
        return EquipStars.GetStars(hero, place, piece) >= List(GetSetting("GemOpen")).ElementAtOrDefault(hole) ? hole : -1;
    }

    /// <summary>True if every unlocked socket has a gem, and there are at least so many of them.</summary>
    internal static bool AreAllFilled(Hero hero, int least)
    {
        int filled = 0;
        foreach (int place in Packs.GetPack(hero, PackType.Equip).Keys)
            for (int hole = 0; hole < SocketCount; hole++)
                if (GetSocket(hero, place, hole) >= 0 && GetGems(hero, place)[hole] == 0) return false;
                else if (GetSocket(hero, place, hole) >= 0) filled++;
        return filled >= least;
    }

    /// <summary>The gems of a slot. Unlike <see cref="GetGems"/> this doesn't create an entry for it.</summary>
    internal static int[] In(Hero hero, int place) => hero.Saved<HeroData>().Places.GetValueOrDefault(place) ?? [];
    internal static IEnumerable<int> GetAllGems(Hero hero) =>
        hero.Saved<HeroData>().Places.Values.SelectMany(static gems => gems).Where(static gem => gem > 0);

    static int[] GetGems(Hero hero, int place)
    {
        var all = hero.Saved<HeroData>().Places;
        return all.TryGetValue(place, out var gems) ? gems : all[place] = new int[SocketCount];
    }

    void Answer(Hero hero, CA304_tagCMEquipEnchase request)
    {
        int hole = GetSocket(hero, request.EquipIndex, request.HoleIndex);
        if (hole < 0 || !Packs.GetPack(hero, PackType.Item).TryGetValue(request.StoneIndex, out var gem) || gem.Row.Type != GemItemType) return;
        if (!List(GetSetting($"GemType{gem.Row.EffectValueA1}")).Contains(Packs.GetPack(hero, PackType.Equip)[request.EquipIndex].Row.EquipPlace))
            return;
        int before = GetGems(hero, request.EquipIndex)[hole];
        Packs.TakeFromPlace(hero, PackType.Item, request.StoneIndex, 1);
        if (before != 0) World.Get<Mail>().GiveOrMail(hero, before);
        SetGem(hero, request.EquipIndex, hole, gem.Item);
        World.ReportActivity(hero, HeroActivity.SetGem);
    }

    void SetGem(Hero hero, int place, int hole, int gem)
    {
        GetGems(hero, place)[hole] = gem;
        SendGems(hero, [place]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA305_tagCMEquipStonePick request)
    {
        int hole = request.HoleIndex == VipSocketInRecords ? VipSocket : request.HoleIndex;
        if (!hero.Saved<HeroData>().Places.TryGetValue(request.EquipIndex, out var gems) || hole >= SocketCount || gems[hole] == 0) return;
        if (World.Get<Packs>().TryAdd(hero, gems[hole])) SetGem(hero, request.EquipIndex, hole, 0); else Notices.Send(hero, "BagFull");
    }

    /// <summary>
    /// Upgrades a gem in its socket. It takes several gems of the same level, or more of lower levels. Missing ones can be bought with diamonds.
    /// </summary>
    void Answer(Hero hero, CA306_tagCMEquipStoneUpgrade request)
    {
        int hole = GetSocket(hero, request.EquipIndex, request.HoleIndex), gem = hole < 0 ? 0 : GetGems(hero, request.EquipIndex)[hole];
        if (ServerTables<ItemConfig>.Get(gem) is not { EffectValueC1: > 0 and var next } row) return;
        var more = Newtonsoft.Json.Linq.JObject.Parse(GetSetting("GemUpCostFormula", 3) ?? "{}");
        var needs = GemItemConfig.GetUpgradeCosts(row.EffectValueB1, Numbers.ReadOr<int>(GetSetting("GemUpCostFormula", 2)), GetGemId,
            level => more[$"{level}"] is { } token ? new((int)token[0]!, (int)token[1]!) : default, item => Packs.Count(hero, item));
        bool buys = request.UpWay == UpgradeWithDiamonds;
        if (World.Get<Shop>().TryTakeOrBuy(hero, [.. needs.Select(one => (one.Key, one.Value, buys ? Shop.GetDiamondPrice(one.Key) : 0))]))
            SetGem(hero, request.EquipIndex, hole, next);

        int GetGemId(int level) =>
            ServerTables<ItemConfig>.All.First(one => one.Type == row.Type && one.EffectValueA1 == row.EffectValueA1
                && one.EffectValueB1 == level).ID;
    }

    /// <summary>Effect1 is the gem's type, so its attributes begin with Effect2.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (place, gems) in hero.Saved<HeroData>().Places)
            for (int hole = 0; hole < SocketCount; hole++)
            {
                if (gems[hole] == 0 || GetSocket(hero, place, hole) < 0 || ServerTables<ItemConfig>.Get(gems[hole]) is not { } gem) continue;
                foreach (var (property, value) in ((int, int)[])[(gem.Effect2, gem.EffectValueA2), (gem.Effect3, gem.EffectValueA3),
                    (gem.Effect4, gem.EffectValueA4)])
                    if (property > 0) sum.Add(property, value);
            }
    }
}
