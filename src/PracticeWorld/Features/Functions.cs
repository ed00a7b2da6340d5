namespace PracticeWorld.Features;

/// <summary>Tells each hero which functions of the game his level has opened.</summary>
sealed class Functions : Feature
{
    const byte Open = 1, Closed = 0;

    // Buttons and windows ask while the client still loads.
    protected override int Order => -10;

    /// <summary>Up to which level each hero has been told; one gift may bring several at once.</summary>
    readonly Dictionary<uint, int> told = [];

    public override void AtLogin(Hero hero)
    {
        Tell(hero, Rules<FuncOpenLVConfig>.All);
        told[hero.ID] = hero.Level;
    }

    public override void Grown(Hero hero)
    {
        Tell(hero, Rules<FuncOpenLVConfig>.All.Where(row => row.LimitLV > told.GetValueOrDefault(hero.ID) && row.LimitLV <= hero.Level));
        told[hero.ID] = hero.Level;
    }

    internal static bool IsOpen(Hero hero, int function) => Rules<FuncOpenLVConfig>.Get(function) is { } row && hero.Level >= row.LimitLV;

    static void Tell(Hero hero, IEnumerable<FuncOpenLVConfig> rows)
    {
        foreach (var some in rows.Chunk(byte.MaxValue))
            hero.Send(new HA302_tagMCFuncOpenStateList
            {
                FuncStateList = [.. some.Select(row => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState
                {
                    FuncID = (byte)row.FuncId, State = hero.Level >= row.LimitLV ? Open : Closed,
                })],
            });
    }
}
