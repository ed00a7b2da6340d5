using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>Alchemy: the hero learns recipes and brews on two stoves, also while the player is offline. Brewing never fails.</summary>
sealed class Alchemy : Feature
{
    const int Function = FuncIds.Alchemy, MarksPerBatch = 2, MarksPerDungeon = 5, MarksPerFullDay = 10, FirstRecipe = 8301, FullChance = 10000;

    sealed class Brew { public DateTime Start; public int Batches; }
    /// <summary>Learned recipes. The value is the current brew, or null if nothing is being brewed with the recipe.</summary>
    sealed class HeroData { public Dictionary<int, Brew?> Recipes = []; public int Level = 1,
        Exp; [JsonPropertyName("Greeted")] public bool HasFirstRecipe; }

    internal static int GetLevel(Hero hero) => hero.Saved<HeroData>().Level;
    static uint ToTimestamp(DateTime time) => ServerTime.ToTimestamp(time);

    public override void OnLogin(Hero hero)
    {
        // A brew that began by a wrong clock would take as long as that clock was ahead.
        foreach (var brew in hero.Saved<HeroData>().Recipes.Values)
            if (brew is not null && ClockChanges.IsFromWrongClock(brew.Start.Date, Clocks.Now.Date)) brew.Start = Clocks.Now;
        SendRecipes(hero, hero.Saved<HeroData>().Recipes.Keys);
        GiveFirstRecipe(hero);
    }

    public override void OnNewDay(Hero hero) => OnLogin(hero);
    public override void OnLevelUp(Hero hero) => GiveFirstRecipe(hero);

    /// <summary>Gives the first recipe when alchemy is unlocked.</summary>
    void GiveFirstRecipe(Hero hero)
    {
        if (!Functions.IsOpen(hero, Function) || hero.Saved<HeroData>().HasFirstRecipe) return;
        hero.Saved<HeroData>().HasFirstRecipe = true;
        World.Get<Mail>().GiveOrMail(hero, FirstRecipe);
    }

    public override void OnActivity(Hero hero, HeroActivity activity, int times, int targetId)
    {
        int marks = activity switch { HeroActivity.WonThreeCourts or HeroActivity.FoundTheWayOut => MarksPerDungeon, HeroActivity.ReachedFullPoints =>
            MarksPerFullDay, _ => 0 };
        if (marks > 0 && Functions.IsOpen(hero, Function)) World.Get<Wallet>().Add(hero, Money.AlchemyMarks, (uint)marks);
    }

    static void SendRecipes(Hero hero, IEnumerable<int> recipes, int item = 0, int count = 0)
    {
        var data = hero.Saved<HeroData>();
        hero.Send(new HA3BF_tagMCPlayerStoveMsg
        {
            StoveLV = (byte)data.Level, StoveExp = (uint)data.Exp, ItemID = (uint)item, ItemCnt = (ushort)count,
            InfoList = [.. recipes.Select(recipe => new HA3BF_tagMCPlayerStoveMsg.tagMCPlayerStoveInfo
            {
                AlchemyID = (uint)recipe, AlchemyTimes = (ushort)(data.Recipes[recipe]?.Batches ?? 0),
                StartTime = data.Recipes[recipe] is { } brew ? ToTimestamp(brew.Start) : 0,
            })],
        });
    }

    void Answer(Hero hero, CA576_tagCMPlayerRefine request)
    {
        if (ServerTables<AlchemyConfig>.Get((int)request.AlchemyID) is not { } row || !Functions.IsOpen(hero, Function)) return;
        bool done = request.DoType switch { 0 => Learn(hero, row), 1 => Start(hero, row, request.AlchemyTimes), _ => false };
        if (done) SendRecipes(hero, [row.ID]);
        else if (request.DoType == 3) TakeProducts(hero, row);
    }

    public override int GetLifetimeUsesLeft(Hero hero, ItemConfig item) => item.Type != ItemTypes.Recipe ? int.MaxValue
        : ServerTables<AlchemyConfig>.All.Count(row => row.LearnNeedItemID == item.ID && !hero.Saved<HeroData>().Recipes.ContainsKey(row.ID));

    bool Learn(Hero hero, AlchemyConfig row)
    {
        var data = hero.Saved<HeroData>();
        return row.CanBeLearned(data.Level, ReikiRoots.GetTotalPoints(hero)) && !data.Recipes.ContainsKey(row.ID)
            && World.Get<Packs>().TryTake(hero, row.LearnNeedItemID) && data.Recipes.TryAdd(row.ID, null);
    }

    static int GetMaxBatches(Hero hero, AlchemyConfig row)
    {
        bool canBrewSeveral = AlchemyConfig.CanBrewSeveral((AlchemyType)row.AlchemType, hero.Level, ServerTables.Number("AlchemyRedPoint", 2),
            Vip.GetPrivilege(hero, (int)VipPrivilegeType.BatchAlchemyFairy));
        return canBrewSeveral ? Math.Max(1, ServerTables.Number("AlchemyOverLimit", 2)) : 1;
    }

    bool Start(Hero hero, AlchemyConfig row, int times)
    {
        var data = hero.Saved<HeroData>();
        if (times < 1 || times > GetMaxBatches(hero, row) || !data.Recipes.ContainsKey(row.ID)
            || data.Recipes.Any(one => one.Value is not null && ServerTables<AlchemyConfig>.Get(one.Key)?.AlchemType == row.AlchemType))
            return false;
        if (row.Materials.Any(one => Packs.Count(hero, one.Key) < one.Value * times)) return false;
        foreach (var (item, count) in row.Materials) World.Get<Packs>().TryTake(hero, item, count * times);
        data.Recipes[row.ID] = new() { Start = Clocks.Now, Batches = times };
        return true;
    }

    void TakeProducts(Hero hero, AlchemyConfig row)
    {
        var data = hero.Saved<HeroData>();
        if (data.Recipes.GetValueOrDefault(row.ID) is not { } brew || Clocks.Now < brew.Start.AddSeconds(row.NeedTime * brew.Batches)) return;
        data.Recipes[row.ID] = null;
        int count = Enumerable.Range(0, brew.Batches).Sum(_ => RollYield(hero, row));
        AddExp(hero, row.AlchemyExp * brew.Batches);
        World.Get<Mail>().GiveOrMail(hero, row.AlchemItemID, count);
        World.Get<Wallet>().Add(hero, Money.AlchemyMarks, (uint)(MarksPerBatch * brew.Batches));
        SendRecipes(hero, [row.ID], row.AlchemItemID, count);
        World.ReportActivity(hero, HeroActivity.Brewed, brew.Batches);
    }

    void AddExp(Hero hero, int exp)
    {
        var data = hero.Saved<HeroData>();
        int before = data.Level;
        data.Exp += exp;
        while (ServerTables<RefineStoveConfig>.Get(data.Level + 1) is not null
            && ServerTables<RefineStoveConfig>.Get(data.Level)!.Exp is var neededExp
            && data.Exp >= neededExp)
            (data.Level, data.Exp) = (data.Level + 1, data.Exp - neededExp);
        if (data.Level != before) World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Recycles elixirs that have no effect on the hero any more. They give experience for the stove.</summary>
    void Answer(Hero hero, CA32A_tagCMRecycleAttrFruit request)
    {
        int exp = 0;
        if (Functions.IsOpen(hero, Function) && ServerTables<RefineStoveConfig>.Get(hero.Saved<HeroData>().Level + 1) is not null)
            foreach (var (slot, requested) in (request.IndexList ?? []).Zip(request.RecycleCountList ?? []))
            {
                if (!Packs.GetPack(hero, PackType.Item).TryGetValue(slot, out var stack) || !Elixirs.IsUsedUp(hero, stack.Item)) continue;
                int count = Math.Min(requested, stack.Count);
                exp += count * (ServerTables<AttrFruitConfig>.Get(stack.Item)?.RecycleExp ?? 0);
                if (count > 0) Packs.TakeFromSlot(hero, PackType.Item, slot, count);
            }
        if (exp == 0) return;
        AddExp(hero, exp);
        SendRecipes(hero, []);
    }

    /// <summary>How many products one batch gives. It is at least one.</summary>
    static int RollYield(Hero hero, AlchemyConfig row)
    {
        if (row.AlchemType == (int)AlchemyType.Fairy
            || AlchemyCountConfig.Find(ServerTables<AlchemyCountConfig>.All, row.AlchemyQuality, ReikiRoots.GetTotalPoints(hero)) is not { } yieldRow)
            return 1;
        int roll = Chance.Int(0, FullChance);
        foreach (var (chance, count) in yieldRow.Odds) if ((roll -= chance) < 0) return count;
        return 1;
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        if (!Functions.IsOpen(hero, Function) || ServerTables<RefineStoveConfig>.Get(hero.Saved<HeroData>().Level) is not { } row) return;
        foreach (var (property, value) in row.AttrID.Zip(row.AttrValue)) sum.Add(property, value);
    }
}
