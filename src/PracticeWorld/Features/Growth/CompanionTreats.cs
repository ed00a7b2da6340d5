namespace PracticeWorld.Features;

/// <summary>Attribute items for mounts and pets. A hero can use a limited number of each, and the effect is permanent.</summary>
sealed class CompanionTreats : Feature
{
    internal const int MountItemType = ItemTypes.MountTreat, PetItemType = ItemTypes.PetTreat;

    internal sealed class EatenCounts { public Dictionary<int, int> Counts = []; }

    static readonly Lazy<ItemConfig[]> kinds =
        new(static () => [.. ServerTables<ItemConfig>.All.Where(static row => row.Type is MountItemType or PetItemType && GetLimit(row.ID) > 0)]);
    static int GetLimit(int item) => ServerTables<AttrFruitConfig>.Get(item)?.basicUseLimit ?? 0;
    static int GetUsed(Hero hero, int item) => hero.Saved<EatenCounts>().Counts.GetValueOrDefault(item);

    /// <summary>A random item that the hero could still use; 0 if there is none.</summary>
    internal static int GetRandomItem(Hero hero)
    {
        var rows = kinds.Value.Where(row => row.UseLV <= hero.Level && GetUsed(hero, row.ID) < GetLimit(row.ID)).ToArray();
        return rows.Length == 0 ? 0 : rows[Chance.Int(0, rows.Length)].ID;
    }

    /// <summary>A hero who starts at a higher level has used four items for each day that his level takes, the simplest kinds first.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1) return;
        int left = (int)(StartingProgress.GetDaysToReach(hero.Level) * 4);
        foreach (var kind in kinds.Value.Where(row => row.UseLV <= hero.Level).OrderBy(static row => row.UseLV))
        {
            int part = Math.Min(left, GetLimit(kind.ID));
            if (part > 0) hero.Saved<EatenCounts>().Counts[kind.ID] = part;
            left -= part;
        }
    }

    public override void OnLogin(Hero hero) => SendCounts(hero, kinds.Value.Select(static row => row.ID));

    static void SendCounts(Hero hero, IEnumerable<int> items) => hero.Send(new HA339_tagMCAttrFruitEatCntList
    {
        EatCntList = [.. items.Select(item =>
            new HA339_tagMCAttrFruitEatCntList.tagMCAttrFruitEatCnt { ItemID = (uint)item, EatCnt = (ushort)GetUsed(hero, item) })],
    });

    public override int GetLifetimeUsesLeft(Hero hero, ItemConfig item) =>
        kinds.Value.Contains(item) ? GetLimit(item.ID) - GetUsed(hero, item.ID) : int.MaxValue;

    public override bool TryUseItem(Hero hero, ItemStack stack, ref int count, uint choice)
    {
        if (!kinds.Value.Contains(stack.Row)) return false;
        count = Math.Min(count, GetLimit(stack.Item) - GetUsed(hero, stack.Item));
        if (count <= 0) return false;
        hero.Saved<EatenCounts>().Counts[stack.Item] = GetUsed(hero, stack.Item) + count;
        SendCounts(hero, [stack.Item]);
        World.Get<HeroHealth>().SendAttributes(hero);
        return true;
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum) => AddAttributesOf(hero, sum, 0);

    internal static IReadOnlyDictionary<int, int> GetUsed(Hero hero) => hero.Saved<EatenCounts>().Counts;

    /// <summary>Adds the attributes from all used items, or from those of one item type if <c>type</c> isn't 0.</summary>
    internal static void AddAttributesOf(Hero hero, HeroAttributes sum, int type)
    {
        foreach (var (item, count) in hero.Saved<EatenCounts>().Counts)
            if (ServerTables<ItemConfig>.Get(item) is { } row && (type == 0 || row.Type == type))
                foreach (var (effect, value) in row.Effects) if (effect is > 0 and < 1000) sum.Add(effect, value * count);
    }
}

