namespace PracticeWorld.Features;

/// <summary>Notices, by their keys in the client's notice table: a greeting, and what everybody should hear.</summary>
sealed class News : Feature
{
    readonly HashSet<uint> greeted = [];

    /// <summary>Once for each visit, however many maps he sees.</summary>
    public override void Arrives(Hero hero) { if (greeted.Add(hero.ID)) Tell(hero, "Welcome", hero.Name); }
    public override void Leaves(Hero hero) => greeted.Remove(hero.ID);

    public static void Tell(Hero hero, string key, params string[] names) =>
        hero.Send(new H0212_tagNotifyCode { Msg = key, Pars = Array.ConvertAll(names, static name => new H0212_tagNotifyCode.tagNotifyStr { Msg = name }) });

    public void TellAll(string key, params string[] names) { foreach (var hero in World.Heroes) Tell(hero, key, names); }
}
