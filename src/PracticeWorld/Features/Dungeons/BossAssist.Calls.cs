namespace PracticeWorld.Features;

// Simulated players call heroes who are registered as helpers. The hero's shadow fights for them, so the player can go on with what he is doing.
sealed partial class BossAssist
{
    const int MaxCallsPerDay = 3, PointsPerCall = 3;
    const float MinSecondsToCall = 600, MaxSecondsToCall = 1800;

    sealed class DailyCalls { public int Count; }

    /// <summary>Heroes who will be called soon, so that another login doesn't cause a second call.</summary>
    readonly HashSet<uint> heroesToCall = [];

    void PlanCall(Hero hero)
    {
        if (!hero.Saved<HelperData>().Listed || hero.SavedToday<DailyCalls>().Count >= MaxCallsPerDay || !heroesToCall.Add(hero.ID)) return;
        World.RunAfter(Chance.Float(MinSecondsToCall, MaxSecondsToCall), () =>
        {
            heroesToCall.Remove(hero.ID);
            if (!hero.IsOnline) return;
            CallHelper(hero);
            PlanCall(hero);
        });
    }

    void CallHelper(Hero hero)
    {
        var dungeons = ServerTables<DungeonConfig>.All.Where(row => row.LVLimitMin <= hero.Level
            && ServerTables<DungeonOpenTimeConfig>.Get(row.DataMapID) is { FBType: > 1 }).ToArray();
        if (dungeons.Length == 0 || PayPoints(hero, PointsPerCall) is not (> 0 and var points)) return;
        hero.SavedToday<DailyCalls>().Count++;
        hero.Saved<HelperData>().Points += (uint)points;
        World.ReportActivity(hero, HeroActivity.Helped);
        var dungeon = UIHelper.GetNameInSentence(dungeons[Chance.Int(0, dungeons.Length)].FBName);
        Notices.Send(hero, "Assist_WasCalled", DungeonAssist.GetRandomName(), dungeon, $"{points}");
    }
}
