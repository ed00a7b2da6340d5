namespace PracticeWorld.Features;

// Actions that the client can request during a fight.
sealed partial class Dungeons
{
    /// <summary>Factor for the hero's damage from the attack buff that he has bought in this fight.</summary>
    internal float CourageOf(Hero hero) => runs.TryGetValue(hero.ID, out var run) ? run.Courage.Worth : World.Get<SablecrestBosses>().CourageOf(hero);

    void Answer(Hero hero, CA508_tagCMDoFBAction wish)
    {
        if (!runs.TryGetValue(hero.ID, out var run)) return;
        if (run.Over || run.Plan.Waves.Length == 0)
        {
            GoOn(run, wish);
            return;
        }
        if (run.Kiln is { } kiln)
        {
            Act(run, kiln, wish);
            return;
        }
        if (wish.ActionType == DungeonInspire.Taken && run.Courage.Buy(World, hero, wish.ActionInfo)) run.Courage.Tell(run.Hero);
    }
}
