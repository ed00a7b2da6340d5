namespace PracticeWorld.Features;

/// <summary>Sends which functions of the game the hero has unlocked by his level, and gives the one-time rewards of some of them.</summary>
sealed class Functions : Feature
{
    const byte Open = 1, Closed = 0, Taken = 1;

    sealed class TakenGifts { public HashSet<int> Taken = []; }

    // Buttons and windows need this state while the client is still loading.
    protected override int Order => -10;

    /// <summary>The level up to which each hero was sent his functions. One level-up call can cover several levels.</summary>
    readonly Dictionary<uint, int> sentLevels = [];

    /// <summary>A hero who starts at a higher level has claimed the rewards of the functions that he unlocked on the way.</summary>
    public override void OnHeroCreated(Hero hero) => hero.Saved<TakenGifts>().Taken
        .UnionWith(ServerTables<FuncOpenLVConfig>.All.Where(row => row.LimitLV < hero.StartLevel).Select(static row => row.FuncId));

    public override void OnLogin(Hero hero)
    {
        SendFunctions(hero, ServerTables<FuncOpenLVConfig>.All);
        sentLevels[hero.ID] = hero.Level;
    }

    public override void OnLevelUp(Hero hero)
    {
        SendFunctions(hero, ServerTables<FuncOpenLVConfig>.All.Where(row => row.LimitLV > sentLevels.GetValueOrDefault(hero.ID)
            && row.LimitLV <= hero.Level));
        sentLevels[hero.ID] = hero.Level;
    }

    internal static bool IsOpen(Hero hero, int function) => ServerTables<FuncOpenLVConfig>.Get(function) is { } row && hero.Level >= row.LimitLV;

    void Answer(Hero hero, CA504_tagCMPlayerGetReward request)
    {
        int function = (int)Math.Min(request.DataEx, int.MaxValue);
        if (request.RewardType != (byte)GotServerRewardType.Def_RewardType_OpenFunc || !IsOpen(hero, function)
            || hero.Saved<TakenGifts>().Taken.Contains(function)) return;
        if (ServerTables<FunctionForecastConfig>.Get(function) ?.AwardByJob.GetValueOrDefault(hero.Job) is not { } items) return;
        hero.Saved<TakenGifts>().Taken.Add(function);
        World.Get<Mail>().GiveOrMail(hero, Gift.FromItems(items));
        SendFunctions(hero, [ServerTables<FuncOpenLVConfig>.Get(function)!]);
    }

    static void SendFunctions(Hero hero, IEnumerable<FuncOpenLVConfig> rows)
    {
        var taken = hero.Saved<TakenGifts>().Taken;
        foreach (var chunk in rows.Chunk(byte.MaxValue))
            hero.Send(new HA302_tagMCFuncOpenStateList
            {
                FuncStateList = [.. chunk.Select(row => new HA302_tagMCFuncOpenStateList.tagMCFuncOpenState
                {
                    FuncID = (byte)row.FuncId, State = hero.Level >= row.LimitLV ? Open : Closed, AwardState = taken.Contains(row.FuncId)
                    ? Taken : default,
                })],
            });
    }
}
