using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>Gems in equipment slots: inserting, removing and upgrading.</summary>
sealed class Gems : Feature
{
    const int Function = FuncIds.Gems, SocketCount = 4, VipSocket = 3, VipSocketInRecords = 10, GemItemType = ItemTypes.Gem, UpgradeWithDiamonds = 0;

    sealed class HeroData { [JsonPropertyName("Places")] public Dictionary<int, int[]> GemsBySlot = []; }

    public override void OnLogin(Hero hero) => SendGems(hero, hero.Saved<HeroData>().GemsBySlot.Keys);

    static void SendGems(Hero hero, IEnumerable<int> slots) => hero.Send(new HA3BC_tagMCStoneInfo
    {
        InfoList = [.. slots.Select(slot => new HA3BC_tagMCStoneInfo.tagMCStoneMsg
        {
            EquipPlace = (byte)slot, MaxStoneCount = SocketCount,
            StoneInfo = [.. hero.Saved<HeroData>().GemsBySlot[slot].Select(static gem => (uint)gem)], StoneBind = new byte[SocketCount],
        })],
    });

    /// <summary>The index of the socket; below 0 if the hero has not unlocked it.</summary>
    static int GetSocket(Hero hero, int slot, int socket)
    {
        if (!Functions.IsOpen(hero, Function) || !Packs.GetPack(hero, PackType.Equip).TryGetValue(slot, out var piece)) return -1;
        if (socket == VipSocketInRecords) socket = VipSocket;
        return socket < SocketCount && Conditions[socket].IsMet(EquipStars.GetStars(hero, slot, piece), Vip.Rank(hero)) ? socket : -1;
    }

    static GemHoleCondition[] Conditions => field ??= GemHoleCondition.GetAll(ServerTables.List("GemOpen"), ServerTables.Number("GemOpenVip"));

    /// <summary>True if every unlocked socket has a gem, and there are at least so many of them.</summary>
    internal static bool AreAllFilled(Hero hero, int minCount)
    {
        int filled = 0;
        foreach (int slot in Packs.GetPack(hero, PackType.Equip).Keys)
            for (int socket = 0; socket < SocketCount; socket++)
                if (GetSocket(hero, slot, socket) >= 0 && GetGems(hero, slot)[socket] == 0) return false;
                else if (GetSocket(hero, slot, socket) >= 0) filled++;
        return filled >= minCount;
    }

    /// <summary>The gems of a slot. Unlike <see cref="GetGems"/> this doesn't create an entry for it.</summary>
    internal static int[] FindGems(Hero hero, int slot) => hero.Saved<HeroData>().GemsBySlot.GetValueOrDefault(slot) ?? [];
    internal static IEnumerable<int> GetAllGems(Hero hero) =>
        hero.Saved<HeroData>().GemsBySlot.Values.SelectMany(static gems => gems).Where(static gem => gem > 0);

    static int[] GetGems(Hero hero, int slot)
    {
        var all = hero.Saved<HeroData>().GemsBySlot;
        return all.TryGetValue(slot, out var gems) ? gems : all[slot] = new int[SocketCount];
    }

    void Answer(Hero hero, CA304_tagCMEquipEnchase request)
    {
        int socket = GetSocket(hero, request.EquipIndex, request.HoleIndex);
        if (socket < 0 || !Packs.GetPack(hero, PackType.Item).TryGetValue(request.StoneIndex, out var gem) || gem.Row.Type != GemItemType) return;
        if (!ServerTables.List($"GemType{gem.Row.EffectValueA1}")
            .Contains(Packs.GetPack(hero, PackType.Equip)[request.EquipIndex].Row.EquipPlace))
            return;
        int oldGem = GetGems(hero, request.EquipIndex)[socket];
        Packs.TakeFromSlot(hero, PackType.Item, request.StoneIndex, 1);
        if (oldGem != 0) World.Get<Mail>().GiveOrMail(hero, oldGem);
        SetGem(hero, request.EquipIndex, socket, gem.Item);
        World.ReportActivity(hero, HeroActivity.SetGem);
    }

    void SetGem(Hero hero, int slot, int socket, int gem)
    {
        GetGems(hero, slot)[socket] = gem;
        SendGems(hero, [slot]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA305_tagCMEquipStonePick request)
    {
        int socket = request.HoleIndex == VipSocketInRecords ? VipSocket : request.HoleIndex;
        if (!hero.Saved<HeroData>().GemsBySlot.TryGetValue(request.EquipIndex, out var gems) || socket >= SocketCount || gems[socket] == 0) return;
        if (World.Get<Packs>().TryAdd(hero, gems[socket])) SetGem(hero, request.EquipIndex, socket, 0); else Notices.Send(hero, "BagFull");
    }

    /// <summary>
    /// Upgrades a gem in its socket. It takes several gems of the same level, or more of lower levels. Missing ones can be bought with diamonds.
    /// </summary>
    void Answer(Hero hero, CA306_tagCMEquipStoneUpgrade request)
    {
        int socket = GetSocket(hero, request.EquipIndex, request.HoleIndex), gem = socket < 0 ? 0 : GetGems(hero, request.EquipIndex)[socket];
        if (ServerTables<ItemConfig>.Get(gem) is not { EffectValueC1: > 0 and var next } row) return;
        var extraCosts = Newtonsoft.Json.Linq.JObject.Parse(ServerTables.Text("GemUpCostFormula", 3));
        var costs = GemItemConfig.GetUpgradeCosts(row.EffectValueB1, ServerTables.Number("GemUpCostFormula", 2), GetGemId,
            level => extraCosts[$"{level}"] is { } token ? new((int)token[0]!, (int)token[1]!) : default, item => Packs.Count(hero, item));
        bool useDiamonds = request.UpWay == UpgradeWithDiamonds;
        if (World.Get<Shop>().TryTakeOrBuy(hero, [.. costs.Select(one => (one.Key, one.Value, useDiamonds ? Shop.GetDiamondPrice(one.Key) : 0))]))
            SetGem(hero, request.EquipIndex, socket, next);

        int GetGemId(int level) =>
            ServerTables<ItemConfig>.All.First(one => one.Type == row.Type && one.EffectValueA1 == row.EffectValueA1
                && one.EffectValueB1 == level).ID;
    }

    /// <summary>Effect1 is the gem's type, so its attributes begin with Effect2.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var (slot, gems) in hero.Saved<HeroData>().GemsBySlot)
            for (int socket = 0; socket < SocketCount; socket++)
            {
                if (gems[socket] == 0 || GetSocket(hero, slot, socket) < 0 || ServerTables<ItemConfig>.Get(gems[socket]) is not { } gem) continue;
                foreach (var (property, value) in ((int, int)[])[(gem.Effect2, gem.EffectValueA2), (gem.Effect3, gem.EffectValueA3),
                    (gem.Effect4, gem.EffectValueA4)])
                    if (property > 0) sum.Add(property, value);
            }
    }
}
