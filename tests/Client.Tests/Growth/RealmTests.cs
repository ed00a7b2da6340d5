using Vexal.UI;

namespace Client.Tests.Growth;

public class RealmTests
{
    const int RealmFightMap = 31110, Home = 10040;

    static T Model<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static PlayerBaseData Data => PlayerDatas.Instance.baseData;

    /// <summary>The pool fills by 100 points a minute, up to ten minutes' worth. A buff may raise the rate for the first seconds.</summary>
    [Theory]
    [InlineData(0, 3, 0, 0, 300)]
    [InlineData(50, 3.9, 0, 0, 350)]
    [InlineData(0, 4, 5000, 120, 500)]
    [InlineData(900, 5, 0, 0, 1000)]
    [InlineData(50, -20, 0, 0, 50)]
    public void The_realm_pool_fills_up_to_its_limit(long before, double minutes, int rate, int seconds, long now) => Assert.Equal(now,
        RealmModel.CalculatePool(new() { PoolExp = 100, PoolMinutes = 10 }, before, DateTime.UnixEpoch, DateTime.UnixEpoch.AddMinutes(minutes), rate,
            seconds));

    [Theory]
    [InlineData(10, 0, "201:6 202:4")]
    [InlineData(3, 6, "202:3")]
    [InlineData(0, 0, "")]
    public void Recommended_points_fill_the_recommended_ratio(int points, int already, string given) => Assert.Equal(given, string.Join(' ',
        ReikiRootWin.CalculateRecommended(points, [[201, 3], [202, 2], [203, 0]], root => root == 201 ? already : 0).OrderBy(static one => one.Key)
            .Select(static one => $"{one.Key}:{one.Value}")));

    [Theory]
    [InlineData(12345, 123)]
    [InlineData(12399, 124)]
    public void The_world_level_bonus_is_rounded_to_tenths_first(int rate, int shown) =>
        Assert.Equal(shown, RoleInfomationWin.GetWorldBonusPercent(rate));

    // A hero reaches the next realm: he beats the boss that it requires, and the server checks all conditions that the window showed.
    [Fact]
    public void A_hero_beats_the_boss_and_reaches_the_next_realm() => Fresh.Run(static () =>
    {
        using var player = new Player();
        PracticeWorld.Hero hero = new() { ID = 7, Name = "Lin", Job = 1, Level = 62, StartLevel = 62, MapID = Home, X = 60, Y = 60 };
        player.World.RunAndWait(() =>
        {
            player.World.Accounts.GetOrCreate("Ann").Hero = hero;
            player.World.Get<PracticeWorld.Features.Realms>().SetRealm(hero, 6);
        });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));

        Assert.False(Model<RealmModel>().TryLevelUp(out int error));
        Assert.Equal(RealmModel.BossNotDefeated, error);
        Model<RealmModel>().SendLevelUpRealm();
        WindowCenter.Instance.Open<RealmWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.Get<RealmWin>() is { windowState: Window.WindowState.Opened }, 5));
        Assert.Equal(6, Data.realmLevel);
        bool hasUsedXpSkill = false;
        Skill.OnSkillCast += (_, skill) => hasUsedXpSkill |= skill == SkillModel.Instance.GetXpSkillID();
        player.Play.Click("m_LevelUp");
        Assert.True(player.Sees(static () => Data.MapID == RealmFightMap && !StageLoad.Instance.isLoading, 40), "he did not get in");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<DungeonRealmVictoryWin>(), 300),
            $"{Model<DungeonModel>().dungeonResult.isPass}");
        Assert.True(hasUsedXpSkill, "he never used his strongest skill");
        Model<DungeonModel>().ExitCurrentDungeon();
        Assert.True(player.Sees(static () => Data.MapID == Home && !StageLoad.Instance.isLoading, 40));

        uint power = Data.FightPoint;
        WindowCenter.Instance.Open<RealmWin>();
        Assert.True(player.Sees(static () => Model<RealmModel>().TryLevelUp(out _)
            && WindowCenter.Instance.Get<RealmWin>() is { windowState: Window.WindowState.Opened }, 20));
        player.Play.Wait(0.1).Click("m_LevelUp");
        Assert.True(player.Sees(() => Data.realmLevel == 7 && Data.FightPoint > power && WindowCenter.Instance.IsOpen<RealmRisenWin>(), 20),
            $"{Data.realmLevel}");
        // The new realm completes an achievement, whose title gives more points for the reiki roots.
        Assert.True(player.Sees(static () => Model<TitleModel>().IsTitleGain(8016), 8));
        Assert.False(Model<RealmModel>().isBossPass);
    });
}
