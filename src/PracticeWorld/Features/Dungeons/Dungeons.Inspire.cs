namespace PracticeWorld.Features;

// Actions that the client can request during a fight.
sealed partial class Dungeons
{
    /// <summary>Factor for the hero's damage from the attack buff that he has bought in this fight.</summary>
    internal float GetInspireFactor(Hero hero) =>
        runs.TryGetValue(hero.ID, out var run) ? run.GetInspire(hero).DamageFactor : World.Get<SablecrestBosses>().GetInspireFactor(hero);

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
        if (request.ActionType == DungeonInspire.BuyAction && run.GetInspire(hero).Buy(World, hero, request.ActionInfo)) run.GetInspire(hero).SendLevels(hero);
    }
}
