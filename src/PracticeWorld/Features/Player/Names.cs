namespace PracticeWorld.Features;

/// <summary>Gives heroes another name, for a thing that allows it.</summary>
sealed class Names : Feature
{
    const int Card = 953;
    /// <summary>How it ended, as the client knows it.</summary>
    const byte NoCard = 0, NotAllowed = 1, WrongLength = 2, Taken = 3, Done = 5;

    /// <summary>A name is letters and digits of any script.</summary>
    internal static bool IsFine(string name) => name != "" && name.All(char.IsLetterOrDigit);

    void Answer(Hero hero, CA122_tagUpdatePlayerName wish)
    {
        var name = UIHelper.ServerStringTrim(wish.NewName).Trim();
        byte result = !IsFine(name) ? NotAllowed : !UIHelper.SatisfyNameLength(name, out _) ? WrongLength
            : World.Accounts.Heroes.Any(one => one.Name == name) || Array.Exists(World.Get<Neighbours>().People, one => one.Name == name) ? Taken
            : !World.Get<Packs>().Take(hero, Card, 1) ? NoCard : Done;
        if (result == Done) hero.Name = name;
        hero.Send(new HA921_tagUpdatePlayerNameResult { Result = result });
    }
}
