namespace PracticeWorld.Features;

/// <summary>Makes a boss easier after defeats: each time it kills a hero, it does less damage to him for the rest of the day.</summary>
static class BossFamiliarity
{
    sealed class Defeats
    {
        public Dictionary<int, int> Times = [];
        /// <summary>The boss of the last defeat, until the hero was informed; then 0.</summary>
        public int Last;
    }

    const int FirstDefeats = 3;
    const float ReductionPerDefeat = 0.3f, FactorAfterFirstDefeats = 0.2f;

    /// <summary>
    /// Factor for the damage of this boss to the hero. After the first defeats it halves with each one, so that the story also goes on for a hero who
    /// fights without his player, and without good gear.
    /// </summary>
    internal static float GetDamageFactor(Hero hero, int bossNpcId)
    {
        int defeats = hero.SavedToday<Defeats>().Times.GetValueOrDefault(bossNpcId);
        return defeats < FirstDefeats ? 1 - ReductionPerDefeat * defeats : FactorAfterFirstDefeats * MathF.Pow(0.5f, defeats - FirstDefeats);
    }

    internal static void CountDefeat(Hero hero, int bossNpcId)
    {
        if (ServerTables<NPCConfig>.Get(bossNpcId) is not { IsBoss: > 0 }) return;
        var defeats = hero.SavedToday<Defeats>();
        (defeats.Times[bossNpcId], defeats.Last) = (defeats.Times.GetValueOrDefault(bossNpcId) + 1, bossNpcId);
    }

    /// <summary>Informs the hero after his revival that the boss will do less damage.</summary>
    internal static void SendNotice(Hero hero)
    {
        var defeats = hero.SavedToday<Defeats>();
        if (defeats.Last != 0) Notices.Send(hero, "Life_Wary", $"{defeats.Last}");
        defeats.Last = 0;
    }
}
