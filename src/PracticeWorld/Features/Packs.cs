namespace PracticeWorld.Features;

/// <summary>What heroes own.</summary>
public sealed class Packs : Feature
{
    const ushort Grids = 60;

    public sealed class Stack
    {
        public int Item, Count;
        public string Guid = System.Guid.NewGuid().ToString("N");
    }

    sealed class Bag { public SortedDictionary<int, Stack> Stacks = []; }

    static SortedDictionary<int, Stack> Of(Hero hero) => hero.Keep<Bag>().Stacks;

    public override void AtLogin(Hero hero)
    {
        hero.Send(new H0724_tagRolePackCanUseCount { PackType = (byte)PackType.Item, CanUseCount = Grids });
        Send(hero, PackType.Equip, from piece in Outfits.Of(hero) let row = Rules<ItemConfig>.Get((int)piece) where row is not null
                                   select (row.EquipPlace, new Stack { Item = row.ID, Count = 1, Guid = $"worn{hero.ID}-{row.EquipPlace}" }));
        Send(hero, PackType.Item, Of(hero).Select(one => (one.Key, one.Value)));
    }

    static void Send(Hero hero, PackType pack, IEnumerable<(int Grid, Stack Stack)> stacks) => hero.Send(new H0725_tagRolePackRefreshEx
    {
        PackType = (byte)pack,
        ItemInfo = [.. stacks.Select(static one => new H0725_tagRolePackRefreshEx.tagRoleItemRefresh
        {
            ItemPlace = (byte)one.Grid, ItemID = (uint)one.Stack.Item, ItemCount = (ushort)one.Stack.Count, ItemGUID = one.Stack.Guid,
        })],
    });

    /// <summary>On a stack that has room, else in the first free grid. False when there is none.</summary>
    public bool Give(Hero hero, int item, int count)
    {
        if (Rules<ItemConfig>.Get(item) is not { } row) return false;
        var stacks = Of(hero);
        foreach (var (grid, stack) in stacks)
        {
            if (stack.Item != item || stack.Count + count > Math.Max(1, row.PackCount)) continue;
            stack.Count += count;
            hero.Send(new H0707_tagItemCountRefresh { PackType = (byte)PackType.Item, ItemIndex = (byte)grid, ItemCount = (ushort)stack.Count });
            return true;
        }
        int free = Enumerable.Range(0, Grids).FirstOrDefault(grid => !stacks.ContainsKey(grid), -1);
        if (free < 0) return false;
        var made = stacks[free] = new() { Item = item, Count = count };
        hero.Send(new H0704_tagRolePackRefresh { PackType = (byte)PackType.Item, ItemPlace = (byte)free, ItemID = (uint)item,
            ItemCount = (ushort)count, ItemGUID = made.Guid });
        return true;
    }
}
