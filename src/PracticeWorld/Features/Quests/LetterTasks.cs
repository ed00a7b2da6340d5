namespace PracticeWorld.Features;

/// <summary>Repeatable letter tasks, from the letter box at each landing. Half of the experience is paid when a round of ten is complete.</summary>
sealed class LetterTasks : RepeatableTasks
{
    const int MinLevel = 20;

    internal sealed class LetterRound : Round;

    protected override int BoardNpc => 12015;
    protected override int OfferQuest => 2009;
    protected override byte RoundType => 7;
    protected override string ValueSuffix => "";
    protected override string[] TaskNotices => ["Bounty_New", "Bounty_Letter"];
    protected override bool IsUnlocked(Hero hero) => hero.Level >= MinLevel;
    protected override Round GetSavedRound(Hero hero) => hero.Saved<LetterRound>();

    /// <summary>Heroes who have been offered letters since the world was opened.</summary>
    readonly HashSet<uint> informedHeroes = [];

    public override void OnLogin(Hero hero)
    {
        if (IsUnlocked(hero)) informedHeroes.Add(hero.ID);
        base.OnLogin(hero);
    }

    // A hero can gain several levels at once, so the level alone doesn't say whether the letters are new for him.
    public override void OnLevelUp(Hero hero)
    {
        if (IsUnlocked(hero) && !informedHeroes.Contains(hero.ID)) OnLogin(hero); else base.OnLevelUp(hero);
    }

    protected override void GiveReward(Hero hero, Round round, uint exp)
    {
        round.Saved += exp / 2;
        World.Get<Wallet>().Add(hero, Money.Copper, GetCopper(hero));
        World.ReportActivity(hero, HeroActivity.AnsweredLetter);
    }

    protected override void GiveRoundReward(Hero hero, uint saved) => World.Get<Experience>().AddExp(hero, saved);

    void Answer(Hero hero, CA206_tagCMQuickFinishMission request)
    {
        int quest = (int)request.MissionID;
        if (!TrySkipForDiamonds(hero, quest) && !World.Get<GuildTasks>().TrySkipForDiamonds(hero, quest))
            World.Get<Quests>().SkipForDiamonds(hero, quest);
    }
}
