namespace PracticeWorld.Features;

/// <summary>What heroes wear. A new one has what his job needs on the first day.</summary>
sealed class Outfits : Feature
{
    sealed class Worn { public List<uint> Items = []; }

    static uint[] FirstPieces(byte job) => job == 2 ? [12101, 12102, 12104] : [11101, 11104];

    internal static List<uint> Of(Hero hero)
    {
        var worn = hero.Keep<Worn>().Items;
        if (worn.Count == 0) worn.AddRange(FirstPieces(hero.Job));
        return worn;
    }

    public override void Fill(Hero hero, H0309_tagPlayerLoginInfo info) =>
        info.EquipInfo = [.. Of(hero).Select(item => new H0309_tagPlayerLoginInfo.tagLoginInfoEquip { ItemID = item })];
}
