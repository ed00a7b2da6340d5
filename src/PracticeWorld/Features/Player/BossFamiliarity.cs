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

    const float ReductionPerDefeat = 0.2f;
    const int MaxReductions = 4;

    /// <summary>Factor for the damage of this boss to the hero.</summary>
    internal static float GetDamageFactor(Hero hero, int beast) =>
        1 - ReductionPerDefeat * Math.Min(MaxReductions, hero.SavedToday<Defeats>().Times.GetValueOrDefault(beast));

    internal static void CountDefeat(Hero hero, int beast)
    {
        if (ServerTables<NPCConfig>.Get(beast) is not { IsBoss: > 0 }) return;
        var falls = hero.SavedToday<Defeats>();
        (falls.Times[beast], falls.Last) = (falls.Times.GetValueOrDefault(beast) + 1, beast);
    }

    /// <summary>Informs the hero after his revival that the boss will do less damage.</summary>
    internal static void SendNotice(Hero hero)
    {
        var falls = hero.SavedToday<Defeats>();
        if (falls.Last != 0) Notices.Send(hero, "Life_Wary", $"{falls.Last}");
        falls.Last = 0;
    }
}
