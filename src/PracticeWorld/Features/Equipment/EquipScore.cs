namespace PracticeWorld.Features;

/// <summary>Adds the attributes of the equipment that the hero wears.</summary>
sealed class EquipScore : Feature
{
    /// <summary>The player knows which pieces had expired at this time.</summary>
    sealed class HeroData { public DateTime ExpiryCheckedAt; }

    /// <summary>The rare attributes of each piece that has any, by item id: fixed ones of unique pieces, or those of its kind.</summary>
    static readonly Lazy<Dictionary<int, (int Property, int Value)[]>> rareAttributes = new(static () =>
    {
        var kinds = ServerTables<LegendPropertyValueConfig>.All
            .ToDictionary(static kind => (kind.ItemType, kind.ItemClassLV, kind.ItemColor, kind.IsSuit == 1, kind.ItemStarLevel));
        var found = ServerTables<ItemConfig>.All.Where(static row => row.EquipPlace > 0).ToDictionary(static row => row.ID, row =>
            kinds.GetValueOrDefault((row.Type, row.LV, row.ItemColor, row.SuiteiD > 0, row.StarLevel)) is { } kind
                ? kind.previewValue.Take(kind.propertyCount).Select(static one => (one.x, one.y)).ToArray() : []);
        foreach (var unique in ServerTables<EquipShenAttrConfig>.All) found[unique.ID] = [.. unique.LegendAttrID.Zip(unique.LegendAttrValue)];
        return found;
    });

    const double CheckSeconds = 1;
    DateTime lastCheck = Clocks.Now;

    internal static (int Property, int Value)[] GetRareAttributes(int item) => rareAttributes.Value.GetValueOrDefault(item) ?? [];

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var piece in Packs.GetPack(hero, PackType.Equip).Values)
        {
            if (piece.Ends < Clocks.Now || ServerTables<ItemConfig>.Get(piece.Item) is not { } row) continue;
            foreach (var (property, value) in GetAttributes(row)) if (property is > 0 and < 1000) sum.Add(property, value);
        }
    }

    /// <summary>
    /// When a worn piece expires, the client is told the attributes that are left. A guard goes into the bag, where the client offers to renew it.
    /// The trial weapon is given back by the client after the notice. If the player was away, this happens when he is back.
    /// </summary>
    public override void OnUpdate(double seconds)
    {
        var now = Clocks.Now;
        if ((now - lastCheck).Duration().TotalSeconds < CheckSeconds) return;
        lastCheck = now;
        foreach (var hero in World.Heroes)
        {
            var data = hero.Saved<HeroData>();
            var expired = Packs.GetPack(hero, PackType.Equip).Where(one => one.Value.Ends < now).ToArray();
            if (Array.Exists(expired, one => one.Value.Ends >= data.ExpiryCheckedAt)) World.Get<HeroHealth>().SendAttributes(hero);
            foreach (var (place, guard) in expired.Where(static one => (RoleEquipType)one.Value.Row.EquipPlace == RoleEquipType.Guard))
            {
                int slot = World.Get<Packs>().TakeOff(hero, place);
                if (slot >= 0 || guard.Ends >= data.ExpiryCheckedAt) Notices.Send(hero, "Guardian_Timeout", $"{guard.Item}", $"{slot}");
            }
            if (Array.Exists(expired, one => one.Value.Ends >= data.ExpiryCheckedAt && one.Value.Item == FirstRecharge.GetTrialWeapon(hero)))
                Notices.Send(hero, "FirstGoldWPOver");
            data.ExpiryCheckedAt = now;
        }
    }

    static IEnumerable<(int Property, int Value)> GetAttributes(ItemConfig row) =>
    [
        (row.Effect1, row.EffectValueA1), (row.Effect2, row.EffectValueA2), (row.Effect3, row.EffectValueA3), (row.Effect4, row.EffectValueA4),
        (row.Effect5, row.EffectValueA5), .. GetRareAttributes(row.ID), .. GetDivineAttributes(row.ID),
    ];

    static IEnumerable<(int Property, int Value)> GetDivineAttributes(int item) => ServerTables<EquipShenAttrConfig>.Get(item) is { } row
        ? [.. row.ShenAttrID.Zip(row.ShenAttrValue), .. row.XianAttrID.Zip(row.XianAttrValue), .. row.JiAttrID.Zip(row.JiAttrValue)] : [];
}
