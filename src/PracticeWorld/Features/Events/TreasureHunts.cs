using Newtonsoft.Json.Linq;

namespace PracticeWorld.Features;

/// <summary>Treasure hunts for equipment and for runes. The prizes are stored in a chest of their own until the player takes them.</summary>
sealed class TreasureHunts : Feature
{
    const int EquipmentHunt = 1, RuneHunt = 2;
    static readonly int[] hunts = [EquipmentHunt, RuneHunt];

    sealed class HeroData
    {
        public Dictionary<int, int> Luck = [];
        /// <summary>Timestamp of the last free draw, by hunt.</summary>
        public Dictionary<int, uint> Free = [];
    }

    static uint Now => ServerTime.Now;
    static XBFuncSet GetRule(int hunt) => XBFuncSet.Read(hunt, ServerTables<FuncConfigConfig>.Get);
    static bool IsOpen(Hero hero, int hunt) => Functions.IsOpen(hero, hunt == RuneHunt ? FuncIds.RuneHunt : FuncIds.TreasureHunt);

    public override void OnLogin(Hero hero)
    {
        Packs.Send(hero, PackType.Treasure);
        SendState(hero);
    }

    static void SendState(Hero hero) => hero.Send(new HA351_tagMCTreasureInfo
    {
        TreasuerInfoList = [.. hunts.Select(hunt => new HA351_tagMCTreasureInfo.tagMCTreasureTypeInfo
        {
            TreasureType = (byte)hunt, LuckValue = (ushort)hero.Saved<HeroData>().Luck.GetValueOrDefault(hunt),
            // The client takes 0 to mean that there are no free draws.
            FreeCountTime = [hero.Saved<HeroData>().Free.GetValueOrDefault(hunt, 1u), 0],
        })],
    });

    void Answer(Hero hero, CA568_tagCMRequestTreasure request)
    {
        int hunt = request.TreasureType, index = request.TreasureIndex;
        if (!hunts.Contains(hunt) || index > XBFuncSet.MultipleDraw || !IsOpen(hero, hunt)) return;
        if (!World.Get<Packs>().HasRoom(hero, 1, PackType.Treasure)) return;
        if (XBGetItemConfig.GetRow(ServerTables<XBGetItemConfig>.All, hunt, hero.Level) is not { } table) return;
        var rule = GetRule(hunt);
        if (!TryPay(hero, rule, index, request.CostType)) return;
        var results = new JArray();
        var mainPrizes = new List<(int Item, int Count)>();
        for (int i = 0; i < rule.xbNums[index]; i++)
        {
            int luck = hero.Saved<HeroData>().Luck.GetValueOrDefault(hunt);
            var prize = DrawPrize.DrawNext($"{hunt}_{table.MinLV}", ref luck, rule.LuckPerDraw, rule.LuckForGrandPrize);
            hero.Saved<HeroData>().Luck[hunt] = luck;
            int item = ServerTables<ItemConfig>.Get(prize.ItemId) is { } stack ? table.GetItemForJob(stack, hero.Job) : prize.ItemId;
            if (!World.Get<Packs>().TryAdd(hero, item, prize.Count, PackType.Treasure)) World.Get<Mail>().GiveOrMail(hero, [new(item, prize.Count)]);
            results.Add(new JArray(prize.Grid, item, prize.Count));
            if (prize.IsMainPrize) mainPrizes.Add((item, prize.Count));
        }
        World.Get<Wallet>().Add(hero, Money.TreasureMarks, (uint)rule.xbScores[index]);
        hero.Send(new HA350_tagMCTreasureResult
        {
            AddTreasureScore = (ushort)rule.xbScores[index], TreasureResult = results.ToString(Newtonsoft.Json.Formatting.None),
        });
        // The client shows these notices when its animation reveals the prizes. A result deletes older notices, so it must be sent first.
        foreach (var (item, count) in mainPrizes) World.Get<Notices>().SendToAll("HappyXB", hero.Name, $"{item}", "0", $"{count}");
        SendState(hero);
        World.ReportActivity(hero, HeroActivity.DrewPrize, rule.xbNums[index]);
    }

    bool TryPay(Hero hero, XBFuncSet rule, int index, int payment)
    {
        if (payment == XBFuncSet.ByTools) return World.Get<Packs>().TryTake(hero, rule.costToolIds[index], rule.costToolNums[index]);
        if (payment == XBFuncSet.ByMoney) return World.Get<Wallet>().Pay(hero, (Money)rule.MoneyType, (uint)rule.xbPrices[index]);
        var free = hero.Saved<HeroData>().Free;
        if (rule.GetSecondsToFreeDraw(index, free.GetValueOrDefault(rule.xbType, 1u), Now) != 0) return false;
        free[rule.xbType] = Now;
        return true;
    }

    /// <summary>Moves items from the chest into the bags where they belong, as far as there is room.</summary>
    void Answer(Hero hero, CA309_tagCMDropItemToOtherPack request)
    {
        if (request.SrcBackpack != (byte)PackType.Treasure) return;
        var chest = Packs.GetPack(hero, PackType.Treasure);
        foreach (int slot in request.IsAll != 0 ? chest.Keys.ToArray() : [request.SrcIndex])
            if (chest.TryGetValue(slot, out var stack) && World.Get<Packs>().TryAdd(hero, stack.Item, stack.Count, template: stack))
                Packs.TakeFromSlot(hero, PackType.Treasure, slot, stack.Count);
    }
}
