using Newtonsoft.Json;

namespace PracticeWorld.Features;

/// <summary>Chests: what they ask and what is in them. Guards whose time is over are called back here as well.</summary>
sealed class Chests : Feature
{
    const int Chest = 81, LeastKinds = 2;

    /// <summary>What opened chests tell, by the names that clients read.</summary>
    sealed record ChestItem(int ItemID, int Count, int IsBind = 0, int IsSuite = 0, string UserData = "");

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (stack.Row.Type != Chest || ServerTables<ChestsConfig>.Get(stack.Item) is not { } chest) return false;
        var packs = World.Get<Packs>();
        var found = Choices(hero, stack.Item) is { Count: > 0 } choices
            ? choices.TryGetValue((int)choice, out int each) ? [new((int)choice, each * count)] : []
            : Runes.OutOf(hero, stack.Item) is not null ? [.. Enumerable.Range(0, count).Select(_ => new ChestItem(Runes.OutOf(hero, stack.Item)!.Value, 1))]
            : Contents(stack.Item, count);
        int keys = chest.ExpendItemID == 0 ? 0 : chest.ExpendCount * count;
        if (found.Count == 0 || Packs.Count(hero, chest.ExpendItemID) < keys) return false;
        if (!packs.HasRoomFor(hero, found.Select(static one => new Gift(one.ItemID, one.Count))))
        {
            Notices.Send(hero, found.Exists(static one => VirtualPacks.For(one.ItemID) is not null) ? "RuneBagFull" : "BagFull");
            return false;
        }
        if (chest.OpenMoney > 0 && !World.Get<Wallet>().Pay(hero, Money.Diamonds, (uint)(chest.OpenMoney * count))) return false;
        packs.Take(hero, chest.ExpendItemID, keys);
        World.Get<Mail>().GiveOrMail(hero, found.Select(static one => new Gift(one.ItemID, one.Count)));
        var told = JsonConvert.SerializeObject(found);
        hero.Send(new HA810_tagMCNotifyUseItemGetItem { UseItemID = (uint)stack.Item, UseCount = (ushort)count, GetItemData = told });
        return true;
    }

    /// <summary>What the hero may choose: of things made for a job, those of his own.</summary>
    static Dictionary<int, int> Choices(Hero hero, int chest) => ServerTables<ChestsAwardConfig>.All
        .Where(row => row.BoxID == chest && row.BoxLV <= hero.Level).MaxBy(static row => row.BoxLV)?.GetChoices(hero.Job) ?? [];

    /// <summary>Two or more of the things that may be in such a chest, each time others.</summary>
    static List<ChestItem> Contents(int chest, int count)
    {
        var sums = new OrderedDictionary<int, int>();
        if (ServerTables<NewDropItemGroupConfig>.Get(chest)?.items is not { Length: > 0 } may) return [];
        for (int i = 0; i < count; i++)
            foreach (var one in may.OrderBy(static _ => Chance.Int(0, 1000)).Take(Math.Min(may.Length, LeastKinds + Chance.Int(0, 2))))
                sums[one.x] = sums.GetValueOrDefault(one.x) + Math.Max(1, one.y);
        return [.. sums.Select(static one => new ChestItem(one.Key, one.Value))];
    }

    /// <summary>Another time of service, for one money or the other.</summary>
    void Answer(Hero hero, CA307_tagCMItemRenew wish)
    {
        var prices = JsonConvert.DeserializeObject<Dictionary<int, int[]>>(ServerTables<FuncConfigConfig>.Get("ItemTimeOut")?.Numerical1 ?? "{}")!;
        // The wish names a place, not its pack: of two it means whoever leaves first, and that is mostly the one on his shoulder.
        var (pack, guard) = new[] { PackType.Equip, PackType.Item }.Select(one => (one, Packs.Of(hero, one).GetValueOrDefault(wish.ItemIndex)))
            .Where(one => one.Item2 is { } thing && prices.ContainsKey(thing.Item)).OrderBy(static one => one.Item2!.Ends).FirstOrDefault();
        // Who has just been called back is here.
        if (guard is null || guard.Ends > Clocks.Device || prices[guard.Item] is not { Length: >= 3 } terms) return;
        var money = wish.MoneyType == (byte)Money.BoundDiamonds ? Money.BoundDiamonds : Money.Diamonds;
        int price = terms[money == Money.Diamonds ? 1 : 2];
        if (price <= 0 || ServerTables<ItemConfig>.Get(terms[0]) is not { } renewed || !World.Get<Wallet>().Pay(hero, money, (uint)price)) return;
        (guard.Item, guard.Ends) = (renewed.ID, Clocks.Device.AddSeconds(renewed.ExpireTime));
        Packs.SendPlace(hero, pack, wish.ItemIndex);
    }
}
