namespace PracticeWorld.Features;

/// <summary>Notices, by their keys in the client's notice table: a greeting, and what everybody should hear.</summary>
sealed class Notices : Feature
{
    const float ShortAbsence = 120;

    /// <summary>When each hero was last here; a hero who is here has no end yet.</summary>
    readonly Dictionary<uint, float> seen = [];

    /// <summary>Once for each visit, however many maps he sees. A line that broke for a moment ends no visit.</summary>
    public override void OnMapEntered(Hero hero)
    {
        if (!seen.TryGetValue(hero.ID, out float left) || Clocks.Real - left > ShortAbsence) Send(hero, "Welcome", hero.Name);
        seen[hero.ID] = float.MaxValue;
    }

    public override void OnDisconnected(Hero hero) => seen[hero.ID] = Clocks.Real;

    public static void Send(Hero hero, string key, params string[] names) =>
        hero.Send(new H0212_tagNotifyCode { Msg = key, Pars = Array.ConvertAll(names, static name => new H0212_tagNotifyCode.tagNotifyStr { Msg = Whole(name) }) });

    /// <summary>Clients take blanks out of the names in notices: those of a name that has several words have to look like something else.</summary>
    internal static string Whole(string name) => name.Replace(' ', '\u00A0');

    public void SendToAll(string key, params string[] names) { foreach (var hero in World.OnlineHeroes) Send(hero, key, names); }
}
