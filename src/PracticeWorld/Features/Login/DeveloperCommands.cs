namespace PracticeWorld.Features;

/// <summary>Developer commands from the chat window. Only accounts that <see cref="PracticeServer.IsDeveloper"/> accepts can use them.</summary>
sealed class DeveloperCommands : Feature
{
    const int MaxItems = 9999, MaxLevel = 200;

    void Answer(Hero hero, C320C_tagCGMCMD line)
    {
        var words = UIHelper.ServerStringTrim(line.Cmd).Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        bool isDeveloper = hero.MainSession?.Account is { } account && World.IsDeveloper(account.Name);
        int[] numbers = [.. words.Skip(1).Select(static word => Numbers.ReadOr<int>(word))];
        var answer = !isDeveloper ? "That is for developers." : words.Length > 0 && Execute(hero, words[0], numbers)
            ? "Done." : "Nobody knows that word.";
        hero.Send(new H3201_tagGMCmdAnswer { Answer = answer });
    }

    bool Execute(Hero hero, string command, int[] numbers)
    {
        switch (command, numbers)
        {
            case ("Give", [var item, ..]) when ServerTables<ItemConfig>.Get(item) is not null:
                return World.Get<Packs>().TryAdd(hero, item, Math.Clamp(numbers.ElementAtOrDefault(1), 1, MaxItems));
            case ("Learn", [> 0 and var exp]):
                World.Get<Experience>().AddExp(hero, (uint)exp);
                return true;
            case ("Level", [var level]) when level > hero.Level && level <= MaxLevel:
                hero.Level = (ushort)level;
                hero.SendValue(PlayerDataType.LV, hero.Level);
                World.ForEachFeature(feature => feature.OnLevelUp(hero));
                return true;
            case ("Realm", [var realm]) when ServerTables<RealmConfig>.Get(realm) is not null:
                World.Get<Realms>().SetRealm(hero, realm);
                return true;
            case ("KillScreenNPC", _):
                World.Get<Monsters>().KillAround(hero);
                return true;
            default: return false;
        }
    }

    /// <summary>Tells the client whether an account belongs to a developer.</summary>
    [Page("/dbg_player/")]
    string IsDeveloperPage(WebServiceRequest request) => $$"""{"dbg": {{(World.IsDeveloper(request["player"]) ? 1 : 0)}}}""";
}
