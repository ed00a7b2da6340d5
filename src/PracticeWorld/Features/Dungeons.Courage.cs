namespace PracticeWorld.Features;

// Courage is bought in a dungeon and ends with it. Coins buy some of it, diamonds the rest.
sealed partial class Dungeons
{
    const byte TakesHeart = 0;

    static int Setting(int column, int map)
    {
        var row = Rules<FuncConfigConfig>.Get("FBEncourageBuff");
        return ConfigParse.GetDic<int, int>(column == 2 ? row?.Numerical2 : row?.Numerical3)?.GetValueOrDefault(map) ?? 0;
    }

    /// <summary>What his blows are worth there.</summary>
    internal float CourageOf(Hero hero) =>
        runs.TryGetValue(hero.ID, out var run) && run.Courage.Count > 0 ? 1 + run.Courage.Values.Sum() * Setting(3, run.Plan.Map) / 100f : 1;

    static void TellCourage(Run run) => run.Hero.Send(new HA30A_tagMCFBEncourageInfo
    {
        InfoList = [.. run.Courage.Select(static one => new HA30A_tagMCFBEncourageInfo.tagMCFBEncourageCnt { MoneyType = (byte)one.Key,
            EncourageCnt = (byte)one.Value })],
    });

    void Answer(Hero hero, CA508_tagCMDoFBAction wish)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) return;
        if (run.Plan.Map == MapIds.SkyTower)
        {
            if (wish.ActionType == CallsFloor) CallFloor(run, wish.ActionInfo);
            return;
        }
        if (run.Over)
        {
            if (run.Plan.Map == MapIds.TreasureHall) KnockNextDoor(run);
            else if (wish.ActionType == GoesUp) GoUp(run, wish.ActionInfo);
            return;
        }
        if (run.Kiln is { } kiln)
        {
            Act(run, kiln, wish);
            return;
        }
        if (wish.ActionType != TakesHeart) return;
        int type = (int)wish.ActionInfo, before = run.Courage.GetValueOrDefault(type), all = run.Courage.Values.Sum();
        if (Rules<DungeonInspireConfig>.All.FirstOrDefault(row => row.DataMapId == run.Plan.Map && row.InspireType == type) is not { } offer) return;
        if (before >= offer.InspireCount || all >= Setting(2, run.Plan.Map)) return;
        var price = new Equation();
        price.AddKeyValue("encourageLV", all);
        if (!World.Get<Purse>().Pay(hero, (Money)type, price.Eval<uint>(offer.MoneyCount))) return;
        run.Courage[type] = before + 1;
        TellCourage(run);
    }
}
