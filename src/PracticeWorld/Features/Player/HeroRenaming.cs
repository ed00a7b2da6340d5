namespace PracticeWorld.Features;

/// <summary>Changes a hero's name for a rename card.</summary>
sealed class HeroRenaming : Feature
{
    const int RenameCardId = 953;
    /// <summary>Results in the client's numbers.</summary>
    const byte NoCard = 0, NotAllowed = 1, WrongLength = 2, Taken = 3, Done = 5;

    /// <summary>True if a hero or a simulated player has this name.</summary>
    internal bool IsTaken(string name) =>
        World.Accounts.Heroes.Any(one => one.Name == name) || World.Get<PlayerDirectory>().FindSimulated(name) is not null;

    void Answer(Hero hero, CA122_tagUpdatePlayerName request)
    {
        var name = UIHelper.ServerStringTrim(request.NewName).Trim();
        byte result = UIHelper.GetNameError(name) switch
        {
            "CreateRole_NameLimit" or "CreateRole_NameShort" => WrongLength, not null => NotAllowed,
            _ => IsTaken(name) ? Taken : !World.Get<Packs>().TryTake(hero, RenameCardId, 1) ? NoCard : Done,
        };
        if (result == Done)
        {
            hero.Name = name;
            World.Get<Friends>().OnRenamed(hero);
            World.Get<Teams>().OnRenamed(hero);
            World.Get<Guilds>().OnRenamed(hero);
        }
        hero.Send(new HA921_tagUpdatePlayerNameResult { Result = result });
    }
}
