namespace PracticeWorld.Features;

/// <summary>
/// Repeatable tasks for the guild, from the task boards. Simulated members do some too, so the guild's funds also grow without the player.
/// </summary>
sealed class GuildTasks : RepeatableTasks
{
    const uint Contribution = 10, Funds = 10;

    sealed class GuildRound : Round;

    protected override int BoardNpc => 9201;
    protected override int OfferQuest => 9200;
    protected override byte RoundType => 12;
    protected override string ValueSuffix => "_family";
    protected override string[] TaskNotices => ["GuildQuest_New"];
    protected override bool IsUnlocked(Hero hero) => Functions.IsOpen(hero, Guilds.Function) && World.Get<Guilds>().GetGuild(hero) is not null;
    protected override Round GetSavedRound(Hero hero) => hero.Saved<GuildRound>();

    protected override void GiveReward(Hero hero, Round round, uint exp)
    {
        World.Get<Guilds>().Contribute(hero, Contribution);
        World.Get<Guilds>().AddFunds(hero, Funds);
        World.ReportActivity(hero, HeroActivity.RanErrand);
    }

    /// <summary>The reward for a full round, from the settings.</summary>
    Gift[] RoundReward => [.. Gift.FromItems(
        RecordReading.TryParse(ServerTables.Text("RunTaskAward", 3))?[$"{RoundType}"]?.ToObject<int[][]>() ?? [])];
    protected override void GiveRoundReward(Hero hero, uint saved) => World.Get<Mail>().GiveOrMail(hero, RoundReward);
    protected override void OnRoundUnclaimed(Hero hero, uint saved) => World.Get<Mail>().Send(hero, "Family_Round", RoundReward);
}
