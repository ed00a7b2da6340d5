namespace PracticeWorld.Features;

// Actions that the client can request during a fight.
sealed partial class Dungeons
{
    static int WorldLevelBuff => ServerTables.Number("XjmjAddHarm", 2);

    /// <summary>Factor for the hero's damage from attack buffs that he has only in this fight.</summary>
    internal float GetInspireFactor(Hero hero) =>
        runs.TryGetValue(hero.ID, out var run) ? run.GetInspire(hero).DamageFactor * GetWorldLevelFactor(hero)
            : World.Get<SablecrestBosses>().GetInspireFactor(hero);

    float GetWorldLevelFactor(Hero hero) => World.Get<Statuses>().Has(hero.ID, WorldLevelBuff)
        ? 1 + (ServerTables<SkillConfig>.Get(WorldLevelBuff)?.EffectValue11 ?? 0) / RatioUnit : 1;

    /// <summary>In the turning grove, a hero far below the world level does more damage.</summary>
    void AddWorldLevelBuff(Run run, Hero hero)
    {
        if (run.Plan.Map == MapIds.FairyLand && Functions.IsOpen(hero, FuncIds.WorldLevel)
            && World.Get<WorldLevel>().Level >= hero.Level + ServerTables.Number("XjmjAddHarm"))
            World.Get<Statuses>().Add(hero.ID, GameObjType.gotPlayer, hero.MapID, WorldLevelBuff, run.Plan.Seconds + LeaveSeconds);
    }

    void Answer(Hero hero, CA508_tagCMDoFBAction request)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) return;
        if (run.Over || run.Plan.Waves.Length == 0)
        {
            StartNextFight(run, request);
            return;
        }
        if (run.SoulsDungeon is { } kiln)
        {
            HandleAction(run, kiln, request);
            return;
        }
        var inspire = run.GetInspire(hero);
        if (request.ActionType == DungeonInspire.BuyAction && inspire.Buy(World, hero, request.ActionInfo)) inspire.SendLevels(hero);
    }
}
