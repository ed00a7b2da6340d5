using Vexal.UI;

namespace Client.Tests.Quests;

public class AchievementPassTests
{
    /// <summary>Achievements for red packets have the same types, but no reward of the pass, and can only be claimed on a server's first days.</summary>
    [Fact]
    public void The_dot_of_the_pass_goes_off_when_its_rewards_are_claimed() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(level: 60, prepare: static _ => ModelCenter.Instance.Init());
        var model = AchievementModel.Instance;
        Assert.True(player.Sees(() => model.redpoint.IsOn, 5));
        foreach (var achievement in model.All.Where(static one => one.IsReached)) model.GetAchievementReward(achievement.id);
        Assert.True(player.Sees(() => !model.redpoint.IsOn, 5));
    });
}
