using Vexal.UI;
using static AssistResult.ResultType;
using Related = DungeonAssistModel.RelatedToPlayer;

namespace Client.Tests.Dungeons;

public class AssistResultTests
{
    const int TurningGrove = 31080;

    // The dungeon gives one coin, and a friend in the team adds three.
    [Fact]
    public void Each_assist_result_has_its_text() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var help = DungeonAssistModel.Instance;
        foreach (var (caller, relation, coins, reason, sweep, expected) in new (uint, Related, ushort, byte, byte, AssistResult.ResultType)[]
        {
            (0, Related.None, 1, 0, 0, SelfGetScore), (0, Related.None, 0, 1, 0, SelfNoGetScoreReason1),
            (0, Related.None, 0, 2, 0, SelfNoGetScoreReason2),
            (0, Related.None, 0, 5, 0, None), (0, Related.None, 1, 0, 1, SweepingGetScore), (500, Related.None, 1, 0, 0, TeamAssistGetScore),
            (500, Related.Friend, 1, 0, 0, TeamAssistGetExtraScore), (500, Related.FriendAndAlly, 1, 0, 0, TeamAssistGetExtraScore),
            (500, Related.None, 0, 1, 0, TeamAssistNoGetScoreReason1),
        })
        {
            help.UpdateAssistResultNotify(new HB208_tagMCAddXianyuanCoinMsg
            {
                MapID = TurningGrove, CallPlayerID = caller, CallPlayerName = "<b>Bao</b>", Relation = (byte)relation, XianyuanCoinAdd = coins,
                Reason = reason, IsSweep = sweep,
            });
            var result = help.assistResults[^1];
            Assert.Equal(expected, result.resultType);
            Assert.Equal(expected != None, result.info.Contains("The Turning Grove"));
            Assert.DoesNotContain("<b>", result.info);
        }
    });

    [Fact]
    public void A_registered_helper_is_called_three_times_a_day()
    {
        using var world = new TestWorld(level: 70);
        world.Ask(new CB105_tagCMHelpBattleCheckIn());
        for (int i = 0; i < 5; i++) world.Wait(1800);
        Assert.Equal(3, world.Sent.OfType<H0212_tagNotifyCode>().Count(static notice => notice.Msg == "Assist_WasCalled"));
    }

    [Fact]
    public void A_player_name_may_contain_the_separator() => Fresh.Run(static () =>
    {
        var help = new DungeonAssistModel { helpInfolist = ["05-01$You helped Ca$h.$True$False"] };
        help.SetHelpInfoRead();
        Assert.True(help.TryGetAssistResult(help.helpInfolist![0], out var date, out var text, out bool isNew, out bool isSelf));
        Assert.Equal(("05-01", "You helped Ca$h.", false, false), (date, text, isNew, isSelf));
    });
}
