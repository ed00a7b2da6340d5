namespace PracticeWorld.Features;

/// <summary>Gives heroes another name, for a thing that allows it.</summary>
sealed class HeroRenaming : Feature
{
    const int Card = 953;
    /// <summary>How it ended, as the client knows it.</summary>
    const byte NoCard = 0, NotAllowed = 1, WrongLength = 2, Taken = 3, Done = 5;

    /// <summary>Also by somebody whom nobody plays.</summary>
    internal bool IsTaken(string name) =>
        World.Accounts.Heroes.Any(one => one.Name == name) || Array.Exists(World.Get<SimulatedPlayers>().People, one => one.Name == name);

    void Answer(Hero hero, CA122_tagUpdatePlayerName wish)
    {
        var name = UIHelper.ServerStringTrim(wish.NewName).Trim();
        byte result = UIHelper.GetNameError(name) switch
        {
            "CreateRole_NameLimit" or "CreateRole_NameShort" => WrongLength, not null => NotAllowed,
            _ => IsTaken(name) ? Taken : !World.Get<Packs>().Take(hero, Card, 1) ? NoCard : Done,
        };
        if (result == Done) hero.Name = name;
        hero.Send(new HA921_tagUpdatePlayerNameResult { Result = result });
    }
}
