using System.Text.RegularExpressions;
using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Net;

public partial class ReconnectTests
{
    static string[] TextsOf(string window) =>
    [
        .. WindowCenter.Instance.Get(window)!.Owner.FindAllBelow<Label>()
            .Where(static label => label.IsActiveAndEnabled && label.Owner.IsActiveInTree)
            .Select(static label => Numbers().Replace(label.Text, "")).Distinct().Order(StringComparer.Ordinal),
    ];

    [GeneratedRegex(@"[\d.,:]+")] private static partial Regex Numbers();

    static T Of<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    /// <summary>A simulated player has asked to join the team and waits for an answer.</summary>
    static bool HasTeamRequest() =>
        Of<TeamModel>().invitationRedpoint.state != RedPointState.None && Of<FriendsModel>().redpointSocial.state != RedPointState.None;

    // A reconnect clears all models and fills them again, while the window stays open.
    [Fact]
    public void Open_windows_show_the_same_after_a_reconnect() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        Assert.True(stage.Player.Sees(HasTeamRequest, 120));
        foreach (var window in (string[])["KettleStoreWin", "RechargeWin", "ImpactRankWin", "DayQuestDetailsWin"])
        {
            Assert.Null(stage.Show(window));
            stage.Player.Sees(static () => false, 1);
            var before = TextsOf(window);
            NetworkFaults.Drop(stage.Player.World);
            Assert.True(stage.Player.Sees(static () => Player.Net.netState != GameNetSystem.NetState.Connected, 20));
            stage.Player.Until(GameNetSystem.NetState.Connected, 30);
            Assert.True(stage.Player.Sees(() => before.SequenceEqual(TextsOf(window)), 5),
                $"{window}: {string.Join(" | ", TextsOf(window).Except(before))} instead of {string.Join(" | ", before.Except(TextsOf(window)))}");
            Assert.True(HasTeamRequest(), "nobody waits any more");
            stage.Close(window);
        }
    });
}
