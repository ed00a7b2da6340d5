namespace PracticeWorld.Features;

/// <summary>Sells goods that are offered only during the first days of a server.</summary>
sealed class OpenServerGifts : Feature
{
    static readonly Lazy<OpeningDaysGifts> gifts = new(static () => new(ServerTables<StoreConfig>.All));

    public override bool CanSell(Hero hero, StoreConfig good) =>
        Functions.IsOpen(hero, FuncIds.TimeLimitGifts) && gifts.Value.IsSold(good, (Clocks.Now.Date - World.Accounts.Opened.Date).Days + 1);
}
