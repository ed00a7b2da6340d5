namespace PracticeWorld.Features;

/// <summary>Sends notices by their keys in the client's notice table, for example the greeting at login.</summary>
sealed class Notices : Feature
{
    const float MaxShortAbsence = 120;

    /// <summary>When each hero was last online; the greatest number while he is online.</summary>
    readonly Dictionary<uint, float> lastSeen = [];

    /// <summary>Greets the hero once for each login. After a short disconnect he isn't greeted again.</summary>
    public override void OnMapEntered(Hero hero)
    {
        if (!lastSeen.TryGetValue(hero.ID, out float lastSeenAt) || Clocks.Real - lastSeenAt > MaxShortAbsence) Send(hero, "Welcome", hero.Name);
        lastSeen[hero.ID] = float.MaxValue;
    }

    public override void OnDisconnected(Hero hero) => lastSeen[hero.ID] = Clocks.Real;

    public static void Send(Hero hero, string key, params string[] names) =>
        hero.Send(new H0212_tagNotifyCode { Msg = key,
            Pars = Array.ConvertAll(names, static name => new H0212_tagNotifyCode.tagNotifyStr { Msg = KeepSpaces(name) }) });

    /// <summary>The client removes spaces from names in notices, so they are replaced by non-breaking ones.</summary>
    internal static string KeepSpaces(string name) => name.Replace(' ', '\u00A0');

    public void SendToAll(string key, params string[] names) { foreach (var hero in World.OnlineHeroes) Send(hero, key, names); }
}
