namespace PracticeWorld.Features;

/// <summary>A cast costs some diamonds, the first of a day nothing. Everybody reads who has had the wish.</summary>
sealed class LaosNet() : Campaign(Operation.LuckyTreasure, 40)
{
    const string Name = "Net";
    const int Full = 30;
    const byte Lucky = 12;

    sealed class Fisher { public int Luck; }
    sealed class Day { public bool Cast; }
    sealed class Board { public List<(uint Time, string Name)> Lucky = []; }

    /// <summary>Things come as they are drawn; the last of them is the wish.</summary>
    internal override GameNetPackBasic Describe(Hero hero, Span span) => new HAA1F_tagMCLuckyTreasureInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, LuckyPoint = Full,
        ItemList = [.. Lot.In(Name).Select(static lot => new HAA1F_tagMCLuckyTreasureInfo.tagMCLuckyTreasureItem
        {
            ItemID = (uint)lot.Thing, ItemCnt = (ushort)lot.Count,
        })],
    };

    public override void AtLogin(Hero hero)
    {
        Tell(hero, null);
        TellLucky(hero);
    }

    public override void Dawns(Hero hero) => Tell(hero, null);

    static void Tell(Hero hero, Lot? lot) => hero.Send(new HAA1E_tagMCLuckyTreasureResultInfo
    {
        LuckyPoint = (ushort)hero.Keep<Fisher>().Luck, HasFree = (byte)(hero.Today<Day>().Cast ? 1 : 0),
        ItemID = (uint)(lot?.Thing ?? 0), ItemCnt = (ushort)(lot?.Count ?? 0),
    });

    void TellLucky(Hero hero) => hero.Send(new HA003_tagUniversalGameRecInfo
    {
        Type = Lucky, UniversalGameRec = [.. World.Keep<Board>().Lucky.Select(static one =>
            new HA003_tagUniversalGameRecInfo.tagUniversalGameRec { Time = one.Time, StrValue1 = one.Name, StrValue2 = "", StrValue3 = "" })],
    });

    void Answer(Hero hero, CAA08_tagCMStartLuckyTreasure wish)
    {
        if (!IsFor(hero) || !World.Get<Packs>().HasRoom(hero)) return;
        uint price = hero.Today<Day>().Cast ? Numbers.ReadOr<uint>(Rules<FuncConfigConfig>.Get("LuckyAppraisal")?.Numerical1) : 0;
        if (!World.Get<Purse>().Pay(hero, Money.Diamonds, price)) return;
        hero.Today<Day>().Cast = true;
        var lot = Lot.Next(Name, ref hero.Keep<Fisher>().Luck, 1, Full);
        World.Get<Post>().Hand(hero, [new(lot.Thing, lot.Count)]);
        Tell(hero, lot);
        World.Did(hero, Deed.Drew);
        if (!lot.Wish) return;
        World.Keep<Board>().Lucky.Add((Times.Now, hero.Name));
        foreach (var other in World.Present) TellLucky(other);
    }
}
