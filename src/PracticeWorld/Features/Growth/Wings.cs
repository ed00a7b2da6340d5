namespace PracticeWorld.Features;

/// <summary>Wings are upgraded with feathers and with other wings, whose upgrade experience is passed on.</summary>
sealed class Wings : Feature
{
    internal const int Function = FuncIds.Wings;
    const int WingsItemType = 113, Place = 0;

    static int GetExp(ItemStack wings) =>
        ConfigParse.Analysis(wings.Data)?.GetValueOrDefault(ItemUseDataKey.wingProgressValue) is [var exp, ..] ? exp : 0;
    static WingRefineAttrConfig? GetPhase(ItemStack wings) =>
        ServerTables<WingRefineAttrConfig>.All.FirstOrDefault(row => row.wingsPhase == wings.Row.LV);

    /// <summary>A hero who starts at a higher level gets the best wings for it, half upgraded.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1) return;
        var best = ServerTables<ItemConfig>.All.Where(row => row.Type == WingsItemType && row.UseLV <= hero.Level
            && ServerTables<WingRefineAttrConfig>.All.Any(phase => phase.wingsPhase == row.LV)).MaxBy(static row => row.LV);
        if (best is null) return;
        var wings = new ItemStack { Item = best.ID };
        if (Functions.IsOpen(hero, Function)) wings.Data = Text([], GetPhase(wings)!.EXPupper / 2);
        Packs.GetPack(hero, PackType.Equip)[Place] = wings;
    }

    const string QuestTask = "wings";

    /// <summary>A quest asks the hero to wear wings. If he has none any more, he gets new ones.</summary>
    public override bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> what)
    {
        if (what.GetValueOrDefault("use") != QuestTask || IsWorn(hero)) return false;
        var items = Packs.GetPack(hero, PackType.Item).Values.Concat(Packs.GetPack(hero, PackType.Warehouse).Values)
            .Concat(hero.Saved<Mail.Mailbox>().Letters.SelectMany(static letter => letter.Things));
        if (!items.Any(static one => one.Row.Type == WingsItemType)) World.Get<Mail>().GiveOrMail(hero, FirstWings);
        return true;
    }

    const int FirstWings = 1821;

    static bool IsWorn(Hero hero) => Packs.GetPack(hero, PackType.Equip).ContainsKey(Place);

    internal void OnEquipmentChanged(Hero hero) { if (IsWorn(hero)) World.Get<Quests>().OnTaskDone(hero, "use", QuestTask); }

    /// <summary>
    /// Upgrades the wings with items from the bag. Items that are no longer needed for the maximum stay there. The experience of an item is
    /// random within a range, unless its row gives a fixed value for these wings.
    /// </summary>
    void Answer(Hero hero, CA32E_tagCMWingUp request)
    {
        if (!Functions.IsOpen(hero, Function) || !Packs.GetPack(hero, PackType.Equip).TryGetValue(Place, out var worn)
            || GetPhase(worn) is not { } phase) return;
        foreach (byte index in request.WingIndexList ?? [])
        {
            if (!Packs.GetPack(hero, PackType.Item).TryGetValue(index, out var food) || food.Row.Type is not (WingsItemType or 39 or 52)
                || ServerTables<WingRefineExpConfig>.Get(food.Item) is not { } row) continue;
            if (GetExp(worn) >= phase.EXPupper) break;
            int count = 0;
            int gives = GetInheritedExp(food, worn);
            for (; count == 0 || count < food.Count && GetExp(worn) + gives < phase.EXPupper; count++)
                gives += row.GetExp(worn.Row.LV) ?? Chance.Int(row.EXPlower, row.EXPupper + 1);
            var materials = ReadMaterials(worn);
            materials[food.Item] = materials.GetValueOrDefault(food.Item) + count;
            Packs.TakeFromPlace(hero, PackType.Item, index, count);
            worn.Data = Text(materials, Math.Min(phase.EXPupper, GetExp(worn) + gives));
            Packs.SendPlace(hero, PackType.Equip, Place);
            World.Get<HeroHealth>().SendAttributes(hero);
        }
    }

    static int GetInheritedExp(ItemStack old, ItemStack wings) => WingRefineExpConfig.GetInheritedExp(GetExp(old),
        ReadMaterials(old).Select(static one => (one.Key, one.Value)), old.Row.LV, wings.Row.LV, ServerTables<WingRefineExpConfig>.Get);

    /// <summary>
    /// Wings that are made from old ones keep their upgrades. Otherwise they would be weaker than the old ones. Null if this item isn't wings.
    /// </summary>
    internal static ItemStack? MakeFrom(IEnumerable<ItemStack> pieces, int item)
    {
        var wings = new ItemStack { Item = item };
        if (GetPhase(wings) is not { } phase || wings.Row.Type != WingsItemType
            || pieces.FirstOrDefault(static piece => piece.Row.Type == WingsItemType) is not { } old) return null;
        wings.Data = Text(ReadMaterials(old), Math.Min(phase.EXPupper, GetInheritedExp(old, wings)));
        return wings;
    }

    static SortedDictionary<int, int> ReadMaterials(ItemStack wings)
    {
        var data = ConfigParse.Analysis(wings.Data) ?? [];
        return new((data.GetValueOrDefault(ItemUseDataKey.wingMaterialItemID)
            ?? []).Zip(data.GetValueOrDefault(ItemUseDataKey.wingMaterialItemCount) ?? [])
            .ToDictionary(static one => one.First, static one => one.Second));
    }

    static string Text(SortedDictionary<int, int> materials, int exp) =>
        materials.Count == 0 ? $"{{'42':[{exp}]}}"
            : $"{{'27':[{string.Join(',', materials.Keys)}],'29':[{string.Join(',', materials.Values)}],'42':[{exp}]}}";

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(Place, out var worn) || GetPhase(worn) is not { EXPupper: > 0 } phase) return;
        foreach (var (property, value) in ConfigParse.GetDic<int, int>(phase.attrupper)
            ?? []) sum.Add(property, (int)(value * (long)GetExp(worn) / phase.EXPupper));
    }
}
