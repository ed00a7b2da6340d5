using Newtonsoft.Json;

namespace PracticeWorld.Features;

/// <summary>Opening of chests, and extension of equipment with a time limit.</summary>
sealed class Chests : Feature
{
    const int ChestItemType = ItemTypes.Chest, MinDifferentItems = 2;

    /// <summary>An item in the client's result window. The names are those of its JSON.</summary>
    sealed record ChestItem(int ItemID, int Count, int IsBind = 0, int IsSuite = 0)
    {
        public string UserData { get; } = Packs.GetItemData(new() { Item = ItemID });
    }

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row.Type != ChestItemType || ServerTables<ChestsConfig>.Get(stack.Item) is not { } chest) return false;
        var packs = World.Get<Packs>();
        var found = GetChoices(hero, stack.Item) is { Count: > 0 } choices
            ? choices.TryGetValue((int)choice, out int countPerChest) ? [new((int)choice, countPerChest * count)] : []
            : Runes.OpenChest(hero, stack.Item) is not null
                ? [.. Enumerable.Range(0, count).Select(_ => new ChestItem(Runes.OpenChest(hero, stack.Item)!.Value, 1))]
            : RollItems(stack.Item, count);
        int keys = chest.ExpendItemID == 0 ? 0 : chest.ExpendCount * count;
        if (found.Count == 0 || Packs.Count(hero, chest.ExpendItemID) < keys) return false;
        if (packs.FindFullPack(hero, found.Select(static one => new Gift(one.ItemID, one.Count))) is { } fullPack)
        {
            Notices.Send(hero, fullPack switch
            {
                PackType.RunePack => "RuneBagFull",
                PackType.GatherSoul => "SoulBagFull",
                PackType.DogzItem => "DogzBagFull",
                _ => "BagFull",
            });
            return false;
        }
        if (chest.OpenMoney > 0 && !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)(chest.OpenMoney * count))) return false;
        packs.TryTake(hero, chest.ExpendItemID, keys);
        World.Get<Mail>().GiveOrMail(hero, found.Select(static one => new Gift(one.ItemID, one.Count)));
        var text = JsonConvert.SerializeObject(found);
        hero.Send(new HA810_tagMCNotifyUseItemGetItem { UseItemID = (uint)stack.Item, UseCount = (ushort)count, GetItemData = text });
        return true;
    }

    /// <summary>The items of which the hero can choose one. Equipment is that of his job.</summary>
    static Dictionary<int, int> GetChoices(Hero hero, int chest) => ServerTables<ChestsAwardConfig>.All
        .Where(row => row.BoxID == chest && row.BoxLV <= hero.Level).MaxBy(static row => row.BoxLV)?.GetChoices(hero.Job) ?? [];

    /// <summary>Some random items of those that the chest can contain.</summary>
    static List<ChestItem> RollItems(int chest, int count)
    {
        var counts = new OrderedDictionary<int, int>();
        if (ServerTables<NewDropItemGroupConfig>.Get(chest)?.items is not { Length: > 0 } items) return [];
        for (int i = 0; i < count; i++)
            foreach (var item in items.OrderBy(static _ => Chance.Int(0, 1000)).Take(Math.Min(items.Length, MinDifferentItems + Chance.Int(0, 2))))
                counts[item.x] = counts.GetValueOrDefault(item.x) + Math.Max(1, item.y);
        return [.. counts.Select(static one => new ChestItem(one.Key, one.Value))];
    }

    /// <summary>Extends the time limit of an item.</summary>
    void Answer(Hero hero, CA307_tagCMItemRenew request)
    {
        var prices = JsonConvert.DeserializeObject<Dictionary<int, int[]>>(ServerTables<FuncConfigConfig>.Get("ItemTimeOut")?.Numerical1 ?? "{}")!;
        // The request names only a slot, not the pack. If both packs have such an item there, it means the one that expires first, usually the
        // worn one.
        var (pack, expired) = new[] { PackType.Equip,
            PackType.Item }.Select(one => (one, Packs.GetPack(hero, one).GetValueOrDefault(request.ItemIndex)))
            .Where(one => one.Item2 is { } item && prices.ContainsKey(item.Item)).OrderBy(static one => one.Item2!.Ends).FirstOrDefault();
        // An item that was just extended has not expired.
        if (expired is null || expired.Ends > Clocks.Now || prices[expired.Item] is not { Length: >= 3 } renewal) return;
        var money = request.MoneyType == (byte)Money.BoundDiamonds ? Money.BoundDiamonds : Money.Diamonds;
        int price = renewal[money == Money.Diamonds ? 1 : 2];
        if (price <= 0 || ServerTables<ItemConfig>.Get(renewal[0]) is not { } renewed || !World.Get<Wallet>().Pay(hero, money, (uint)price)) return;
        (expired.Item, expired.Ends) = (renewed.ID, Clocks.Now.AddSeconds(renewed.ExpireTime));
        Packs.SendSlot(hero, pack, request.ItemIndex);
        if (pack == PackType.Equip) World.Get<Packs>().OnEquipmentChanged(hero);
    }
}
