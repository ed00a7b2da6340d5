namespace PracticeWorld.Features;

/// <summary>
/// Repeatable tasks for the guild, from a board at each landing. Simulated members do some too, so the guild's funds also grow without the
/// player.
/// </summary>
sealed class GuildTasks : RepeatableTasks
{
    const uint Contribution = 10, Funds = 10;

    sealed class GuildRound : Round;

    protected override int Box => 9201;
    protected override int Offer => 9200;
    protected override byte Kind => 12;
    protected override string Counter => "_family";
    protected override bool Reads(Hero hero) => Functions.IsOpen(hero, Guilds.Function) && World.Get<Guilds>().Of(hero) is not null;
    protected override Round Kept(Hero hero) => hero.Saved<GuildRound>();

    protected override void Pay(Hero hero, Round post, uint exp)
    {
        World.Get<Guilds>().Contribute(hero, Contribution);
        World.Get<Guilds>().Earn(hero, Funds);
        World.ReportActivity(hero, HeroActivity.RanErrand);
    }

    /// <summary>The reward for a full round, from the settings.</summary>
    Gift[] ForRing => [.. Gift.Of(RecordReading.TryParse(ServerTables.Text("RunTaskAward", 3))?[$"{Kind}"]?.ToObject<int[][]>() ?? [])];
    protected override void PayRing(Hero hero, uint saved) => World.Get<Mail>().GiveOrMail(hero, ForRing);
    protected override void Forgotten(Hero hero) => World.Get<Mail>().Send(hero, "Family_Round", ForRing);
}
