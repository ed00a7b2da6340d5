using PracticeWorld;
using PracticeWorld.Features;
using PracticeWorld.Story;

namespace Client.Tests.HeroData;

public class LevelPaceTests
{
    static double TotalExp(TestWorld world)
    {
        var record = new H0102_tagCDBPlayer();
        world.Get<Experience>().FillRecord(world.Hero, record);
        return record.TotalExp;
    }

    /// <summary>The level, with the share of experience for the next one as its fraction.</summary>
    static double Progress(TestWorld world) => world.Hero.Level + TotalExp(world) / ServerTables<PlayerLVConfig>.Get(world.Hero.Level)!.Exp;

    [Theory]
    [InlineData(30), InlineData(60), InlineData(90), InlineData(130)]
    public void A_night_offline_gives_one_or_two_levels(ushort level) => Fresh.Run(() =>
    {
        using var world = new TestWorld(level);
        // With automatic revival the offline fight lasts the whole night.
        world.Ask(new CB204_tagCMSystem { AutoReborn = 1 });
        world.Do(() => world.Get<OfflineRewards>().OnDisconnected(world.Hero));
        world.Clock.Move(8 * 3600);
        world.Do(() => world.Get<OfflineRewards>().OnMapEntered(world.Hero));
        Assert.InRange(Progress(world) - level, 1, 2);

        ulong supper = FairyFeastModel.GetTransmitExp(level, worldLevel: 1, ServerTables.Number("FamilyPartySitAward", 2),
            ServerTables.Text("FamilyPartySitAward"),
            ServerTables<PlayerLVConfig>.All);
        Assert.Equal(0.1, supper / (double)ServerTables<PlayerLVConfig>.Get(level)!.Exp, 0.01);
    });

    /// <summary>A wish is worth three suppers, a scroll says what it gives, and all missed rewards of all kept days are at most one level.</summary>
    [Theory]
    [InlineData(30), InlineData(60), InlineData(90), InlineData(130)]
    public void Wishes_scrolls_and_missed_rewards_give_parts_of_a_level(ushort level) => Fresh.Run(() =>
    {
        const int incense = 9501, scroll = 3012;
        const byte wishForExp = 14;
        using var world = new TestWorld(level);
        double Use(int item, Func<GameNetPackBasic> use)
        {
            double before = Progress(world);
            world.Do(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, item));
            world.Ask(use());
            return Progress(world) - before;
        }
        Assert.Equal(0.3, Use(incense, static () => new CA530_tagCMBuySomething { Type = wishForExp }), 0.01);
        int FindScroll() =>
            PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Item).First(static one => one.Value.Item == scroll).Key;
        Assert.Equal(0.1, Use(scroll, () => new CA323_tagCMUseItems { ItemIndex = (byte)FindScroll(), UseCnt = 1 }), 0.01);

        var row = ServerTables<PlayerLVConfig>.Get(level)!;
        long missed = ResourcesBack.Activities.Sum(one => one.Row.GetRewards(isFullReward: true, new(row, Job: 1, Realm: 0))
            .Where(static reward => reward.Item == ResourcesBackConfig.ExperienceItem).Sum(static reward => reward.Count)
            * DailyQuests.GetMaxTurns(one.Quest) * ResourcesBack.DaysKept);
        Assert.InRange(missed / (double)row.Exp, 0.8, 1);
    });

    [Fact]
    public void A_hero_of_the_highest_level_spends_no_diamonds_and_scrolls_on_experience() => Fresh.Run(static () =>
    {
        const int scroll = 3012;
        using var world = new TestWorld(200);
        world.Do(() =>
        {
            world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 100);
            PracticeWorld.Features.Packs.GetPack(world.Hero, PackType.Item)[0] = new() { Item = scroll };
        });
        uint before = Wallet.GetAmount(world.Hero, Money.Diamonds);
        world.Ask(new CA530_tagCMBuySomething { Type = 14 });
        world.Ask(new CA323_tagCMUseItems { ItemIndex = 0, UseCnt = 1 });
        Assert.Equal((before, 1), (Wallet.GetAmount(world.Hero, Money.Diamonds), PracticeWorld.Features.Packs.Count(world.Hero, scroll)));
    });

    /// <summary>
    /// A hero who does only the main story, and a round of letter tasks when his level is too low, can always start the next quest.
    /// </summary>
    [Fact]
    public void The_story_continues_after_at_most_one_evening() => Fresh.Run(static () =>
    {
        const int letters = 20, ring = 10, firstLetters = 20;
        using var world = new TestWorld(level: 1);
        var hero = world.Hero;
        void Add(double exp) => world.Do(() => world.Get<Experience>().AddExp(hero, (uint)exp));
        void AnswerLetters()
        {
            double saved = 0;
            for (int i = 1; i <= letters; i++)
            {
                double exp = LetterTasks.GetExp(hero);
                Add(exp);
                saved += exp / 2;
                if (i % ring > 0) continue;
                Add(saved);
                saved = 0;
            }
        }

        List<string> tooEarly = [];
        foreach (int quest in QuestCatalog.Main)
        {
            int asked = ServerTables<PyTaskConfig>.Get(quest)!.lv;
            if (hero.Level < asked && hero.Level >= firstLetters) AnswerLetters();
            if (hero.Level < asked) tooEarly.Add($"{quest} asks for level {asked}, the hero has {hero.Level}");
            foreach (var step in QuestCatalog.Quests[quest].Where(static step => step.Kind == "fell"))
                for (int i = 0; i < step.Count; i++) Add(ServerTables<NPCConfig>.Get(step.Npcs[0])!.GetExp(hero.Level));
            world.Do(() => world.Get<PracticeWorld.Features.Quests>().GiveRewards(hero, quest));
        }
        Assert.Empty(tooEarly);
    });
}
