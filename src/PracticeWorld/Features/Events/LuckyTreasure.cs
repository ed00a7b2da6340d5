using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>A lucky draw for diamonds. The first draw of a day is free. The winners of the main prize are shown to all players.</summary>
sealed class LuckyTreasure() : Campaign(Operation.LuckyTreasure, 40)
{
    const string DrawTable = "Net";
    const int FullLuck = 30;
    const byte WinnersRecordType = 12;
    const int MaxWinners = 30;

    sealed class HeroLuck { public int Luck; }
    sealed class DailyDraw { [JsonPropertyName("Cast")] public bool IsFreeDrawUsed; }
    sealed class Winners { public List<(uint Time, string Name)> Lucky = []; }

    /// <summary>The items in the order of the table. The client treats the last one as the main prize.</summary>
    internal override GameNetPackBasic CreateRecord(Hero hero, CampaignDays span) => new HAA1F_tagMCLuckyTreasureInfo
    {
        StartDate = span.From, EndtDate = span.To, LimitLV = span.LimitLV, LuckyPoint = FullLuck,
        ItemList = [.. DrawPrize.GetPrizes(DrawTable).Select(static prize => new HAA1F_tagMCLuckyTreasureInfo.tagMCLuckyTreasureItem
        {
            ItemID = (uint)prize.ItemId, ItemCnt = (ushort)prize.Count,
        })],
    };

    public override void OnLogin(Hero hero)
    {
        SendResult(hero, null);
        SendWinners(hero);
    }

    public override void OnNewDay(Hero hero) => SendResult(hero, null);

    static void SendResult(Hero hero, DrawPrize? prize) => hero.Send(new HAA1E_tagMCLuckyTreasureResultInfo
    {
        LuckyPoint = (ushort)hero.Saved<HeroLuck>().Luck, HasFree = (byte)(hero.SavedToday<DailyDraw>().IsFreeDrawUsed ? 1 : 0),
        ItemID = (uint)(prize?.ItemId ?? 0), ItemCnt = (ushort)(prize?.Count ?? 0),
    });

    void SendWinners(Hero hero) => hero.Send(new HA003_tagUniversalGameRecInfo
    {
        Type = WinnersRecordType, UniversalGameRec = [.. World.Saved<Winners>().Lucky.Select(static one =>
            new HA003_tagUniversalGameRecInfo.tagUniversalGameRec { Time = one.Time, StrValue1 = one.Name, StrValue2 = "", StrValue3 = "" })],
    });

    void Answer(Hero hero, CAA08_tagCMStartLuckyTreasure request)
    {
        if (!IsOnFor(hero) || !World.Get<Packs>().HasRoom(hero)) return;
        uint price = hero.SavedToday<DailyDraw>().IsFreeDrawUsed
            ? Numbers.ReadOr<uint>(ServerTables<FuncConfigConfig>.Get("LuckyAppraisal")?.Numerical1) : 0;
        if (!World.Get<Wallet>().Pay(hero, Money.Diamonds, price)) return;
        hero.SavedToday<DailyDraw>().IsFreeDrawUsed = true;
        var prize = DrawPrize.DrawNext(DrawTable, ref hero.Saved<HeroLuck>().Luck, 1, FullLuck);
        World.Get<Mail>().GiveOrMail(hero, [new(prize.ItemId, prize.Count)]);
        SendResult(hero, prize);
        World.ReportActivity(hero, HeroActivity.DrewPrize);
        if (!prize.IsMainPrize) return;
        var winners = World.Saved<Winners>().Lucky;
        winners.Add((ServerTime.Now, hero.Name));
        winners.RemoveRange(0, Math.Max(0, winners.Count - MaxWinners));
        foreach (var other in World.OnlineHeroes) SendWinners(other);
    }
}
