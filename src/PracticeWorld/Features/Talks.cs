namespace PracticeWorld.Features;

/// <summary>Carries what heroes say to those who can hear it.</summary>
sealed class Talks : Feature
{
    const int Longest = 200;

    void Answer(Hero hero, C0201_tagCTalkGong said)
    {
        if (Clean(said.Content) is not { } text) return;
        ToWorld(hero.ID, hero.Name, hero.Job, hero.Level, text);
        World.Did(hero, Deed.SpokeToAll);
        World.Get<Neighbours>().Hear(hero, text);
    }

    void Answer(Hero hero, C0207_tagCTalkArea said)
    {
        if (Clean(said.Content) is { } text) Near(hero.MapID, hero.ID, hero.Name, hero.Job, hero.Level, text);
    }

    /// <summary>Whispers come back to the speaker too.</summary>
    void Answer(Hero hero, C0209_tagCTalkMiFix said)
    {
        if (Clean(said.Content) is not { } text || World.Heroes.FirstOrDefault(one => one.ID == said.PlayerID) is not { } other) return;
        foreach (var one in new[] { hero, other }.Distinct())
            one.Send(new H0206_tagTalkMi { TalkType = said.TalkType, SrcName = hero.Name, PlayerID = hero.ID, ToName = other.Name, ToPlayerID = other.ID, Content = text, Extras = About(hero.Job, hero.Level) });
    }

    internal static string? Clean(string text) => UIHelper.ServerStringTrim(text).Trim() is { Length: > 0 and <= Longest } clean ? clean : null;

    public void ToWorld(uint id, string name, int job, int level, string text)
    {
        foreach (var one in World.Heroes) one.Send(new H0201_tagTalkGong { Name = name, PlayerID = id, Content = text, Extras = About(job, level) });
    }

    public void Near(ushort map, uint id, string name, int job, int level, string text)
    {
        foreach (var one in World.HeroesOn(map)) one.Send(new H0207_tagTalkArea { SrcName = name, PlayerID = id, Content = text, Extras = About(job, level) });
    }

    /// <summary>VIP level, game master, job, chat bubble, server, level, each with its digits.</summary>
    internal static string About(int job, int level) => $"000{job}000000001{level:0000}";
}
