namespace PracticeWorld.Features;

/// <summary>Whoever has fallen to a great beast knows its habits: for the rest of the day it hurts him less each time, so that nobody's story ends there.</summary>
static class BossFamiliarity
{
    sealed class Defeats
    {
        public Dictionary<int, int> Times = [];
        /// <summary>Of whom he has not been told yet.</summary>
        public int Last;
    }

    const float Less = 0.2f;
    const int Most = 3;

    /// <summary>What is left of its blows.</summary>
    internal static float Share(Hero hero, int beast) => 1 - Less * Math.Min(Most, hero.SavedToday<Defeats>().Times.GetValueOrDefault(beast));

    internal static void Fell(Hero hero, int beast)
    {
        if (ServerTables<NPCConfig>.Get(beast) is not { IsBoss: > 0 }) return;
        var falls = hero.SavedToday<Defeats>();
        (falls.Times[beast], falls.Last) = (falls.Times.GetValueOrDefault(beast) + 1, beast);
    }

    /// <summary>When he stands again.</summary>
    internal static void Remember(Hero hero)
    {
        var falls = hero.SavedToday<Defeats>();
        if (falls.Last != 0) Notices.Send(hero, "Life_Wary", $"{falls.Last}");
        falls.Last = 0;
    }
}
