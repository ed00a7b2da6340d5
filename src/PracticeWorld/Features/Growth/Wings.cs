namespace PracticeWorld.Features;

/// <summary>Wings are upgraded with feathers and with other wings, whose upgrade experience is passed on.</summary>
sealed class Wings : Feature
{
    internal const int Function = FuncIds.Wings;
    const int WingsSlot = 0;

    static int GetExp(ItemStack wings) =>
        ConfigParse.Analysis(wings.Data)?.GetValueOrDefault(ItemUseDataKey.wingProgressValue) is [var exp, ..] ? exp : 0;
    /// <summary>The table row for upgrades of these wings. Their level in the item table is the phase there.</summary>
    static WingRefineAttrConfig? GetPhase(ItemStack wings) =>
        ServerTables<WingRefineAttrConfig>.All.FirstOrDefault(row => row.wingsPhase == wings.Row.LV);

    /// <summary>A hero who starts at a higher level gets the best wings for it, half upgraded.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1) return;
        var best = ServerTables<ItemConfig>.All.Where(row => row.Type == ItemTypes.Wings && row.UseLV <= hero.Level
            && ServerTables<WingRefineAttrConfig>.All.Any(phase => phase.wingsPhase == row.LV)).MaxBy(static row => row.LV);
        if (best is null) return;
        var wings = new ItemStack { Item = best.ID };
        if (Functions.IsOpen(hero, Function)) wings.Data = CreateData([], GetPhase(wings)!.EXPupper / 2);
        Packs.GetPack(hero, PackType.Equip)[WingsSlot] = wings;
    }

    const string QuestTask = "wings";

    /// <summary>A quest asks the hero to wear wings. If he has none in his packs or mails either, he gets new ones.</summary>
    public override bool TryStartTask(Hero hero, IReadOnlyDictionary<string, string> task)
    {
        if (task.GetValueOrDefault("use") != QuestTask || IsWorn(hero)) return false;
        var items = Packs.GetPack(hero, PackType.Item).Values.Concat(Packs.GetPack(hero, PackType.Warehouse).Values)
            .Concat(hero.Saved<Mail.Mailbox>().Mails.SelectMany(static mail => mail.Items));
        if (!items.Any(static one => one.Row.Type == ItemTypes.Wings)) World.Get<Mail>().GiveOrMail(hero, FirstWings);
        return true;
    }

    const int FirstWings = 1821;

    static bool IsWorn(Hero hero) => Packs.GetPack(hero, PackType.Equip).ContainsKey(WingsSlot);

    internal void OnEquipmentChanged(Hero hero) { if (IsWorn(hero)) World.Get<Quests>().OnTaskDone(hero, "use", QuestTask); }

    /// <summary>
    /// Upgrades the wings with items from the bag. Items that are no longer needed for the maximum stay there. The experience of an item is
    /// random within a range, unless its row gives a fixed value for these wings.
    /// </summary>
    void Answer(Hero hero, CA32E_tagCMWingUp request)
    {
        if (!Functions.IsOpen(hero, Function) || !Packs.GetPack(hero, PackType.Equip).TryGetValue(WingsSlot, out var wings)
            || GetPhase(wings) is not { } phase) return;
        foreach (byte index in request.WingIndexList ?? [])
        {
            if (!Packs.GetPack(hero, PackType.Item).TryGetValue(index, out var item)
                || item.Row.Type is not (ItemTypes.Wings or ItemTypes.WingMaterial or ItemTypes.Feather)
                || ServerTables<WingRefineExpConfig>.Get(item.Item) is not { } row) continue;
            if (GetExp(wings) >= phase.EXPupper) break;
            int count = 0;
            int gainedExp = GetInheritedExp(item, wings);
            for (; count == 0 || count < item.Count && GetExp(wings) + gainedExp < phase.EXPupper; count++)
                gainedExp += row.GetExp(wings.Row.LV) ?? Chance.Int(row.EXPlower, row.EXPupper + 1);
            var materials = ReadMaterials(wings);
            materials[item.Item] = materials.GetValueOrDefault(item.Item) + count;
            Packs.TakeFromSlot(hero, PackType.Item, index, count);
            wings.Data = CreateData(materials, Math.Min(phase.EXPupper, GetExp(wings) + gainedExp));
            Packs.SendSlot(hero, PackType.Equip, WingsSlot);
            World.Get<HeroHealth>().SendAttributes(hero);
        }
    }

    static int GetInheritedExp(ItemStack old, ItemStack wings) => WingRefineExpConfig.GetInheritedExp(GetExp(old),
        ReadMaterials(old).Select(static one => (one.Key, one.Value)), old.Row.LV, wings.Row.LV, ServerTables<WingRefineExpConfig>.Get);

    /// <summary>
    /// Wings that are made from old ones keep their upgrades. Otherwise they would be weaker than the old ones. Null if this item isn't wings.
    /// </summary>
    internal static ItemStack? CreateFromOld(IEnumerable<ItemStack> pieces, int item)
    {
        var wings = new ItemStack { Item = item };
        if (GetPhase(wings) is not { } phase || wings.Row.Type != ItemTypes.Wings
            || pieces.FirstOrDefault(static piece => piece.Row.Type == ItemTypes.Wings) is not { } old) return null;
        wings.Data = CreateData(ReadMaterials(old), Math.Min(phase.EXPupper, GetInheritedExp(old, wings)));
        return wings;
    }

    static SortedDictionary<int, int> ReadMaterials(ItemStack wings)
    {
        var data = ConfigParse.Analysis(wings.Data) ?? [];
        return new((data.GetValueOrDefault(ItemUseDataKey.wingMaterialItemID)
            ?? []).Zip(data.GetValueOrDefault(ItemUseDataKey.wingMaterialItemCount) ?? [])
            .ToDictionary(static one => one.First, static one => one.Second));
    }

    static string CreateData(SortedDictionary<int, int> materials, int exp) =>
        materials.Count == 0 ? $"{{'{ItemUseDataKey.wingProgressValue}':[{exp}]}}"
            : $"{{'{ItemUseDataKey.wingMaterialItemID}':[{string.Join(',', materials.Keys)}],"
            + $"'{ItemUseDataKey.wingMaterialItemCount}':[{string.Join(',', materials.Values)}],'{ItemUseDataKey.wingProgressValue}':[{exp}]}}";

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (!Packs.GetPack(hero, PackType.Equip).TryGetValue(WingsSlot, out var wings) || GetPhase(wings) is not { EXPupper: > 0 } phase) return;
        foreach (var (property, value) in ConfigParse.GetDic<int, int>(phase.attrupper)
            ?? []) sum.Add(property, (int)(value * (long)GetExp(wings) / phase.EXPupper));
    }
}
