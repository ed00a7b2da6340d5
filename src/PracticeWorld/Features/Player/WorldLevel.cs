namespace PracticeWorld.Features;

/// <summary>The world level: the average level of the ten highest players. Heroes below it get more experience.</summary>
sealed class WorldLevel : Feature
{
    const int Function = FuncIds.WorldLevel, CountedPlayers = 10, BonusPerLevel = 200, MaxBonus = 10000;

    internal int Level
    {
        get
        {
            int[] levels = [.. World.Accounts.Heroes.Select(static one => (int)one.Level)
                .Concat(World.Get<SimulatedPlayers>().People.Select(static one => (int)one.Level)).OrderDescending().Take(CountedPlayers)];
            return (int)levels.Average();
        }
    }

    /// <summary>Additional experience in hundredths of a percent.</summary>
    internal int GetExpBonus(Hero hero) => Functions.IsOpen(hero, Function) ? Math.Clamp((Level - hero.Level) * BonusPerLevel, 0, MaxBonus) : 0;

    public override void OnLogin(Hero hero) => SendLevel(hero);
    /// <summary>Each new level can raise the average, and with it the experience of all others.</summary>
    public override void OnLevelUp(Hero hero) { foreach (var one in World.OnlineHeroes) SendLevel(one); }
    void SendLevel(Hero hero) => hero.Send(new HA335_tagPyMCWorldAverageLv { WorldLv = (ushort)Level, ExpRate = (uint)GetExpBonus(hero) });
}
