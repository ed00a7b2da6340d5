namespace PracticeWorld.Features;

/// <summary>Adds the attributes of the equipment that the hero wears.</summary>
sealed class EquipScore : Feature
{
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var piece in Packs.GetPack(hero, PackType.Equip).Values)
        {
            if (piece.Ends < Clocks.Now || ServerTables<ItemConfig>.Get(piece.Item) is not { } row) continue;
            foreach (var (property, value) in GetAttributes(row)) if (property is > 0 and < 1000) sum.Add(property, value);
        }
    }

    static IEnumerable<(int Property, int Value)> GetAttributes(ItemConfig row) =>
    [
        (row.Effect1, row.EffectValueA1), (row.Effect2, row.EffectValueA2), (row.Effect3, row.EffectValueA3), (row.Effect4, row.EffectValueA4),
        (row.Effect5, row.EffectValueA5),
    ];
}
