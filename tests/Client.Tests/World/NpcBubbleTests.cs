using Vexal.UI;

namespace Client.Tests.World;

/// <summary>Frogs that speak and lights that disappear when the hero touches them, on the marsh map.</summary>
public class NpcBubbleTests
{
    /// <summary>An NPC of another map, so that no other figure uses up its lines.</summary>
    const int SpeakerId = 10401;

    static GA_Hero EnterMarsh(Player player)
    {
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Ann", Job = 1, Level = 30, MapID = 10030, X = 164, Y = 114 });
        player.LogIn();
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(() => !StageLoad.Instance.isLoading));
        return PlayerDatas.Instance.hero!;
    }

    [Fact]
    public void A_touched_light_gives_experience_once_and_returns() => Fresh.Run(static () =>
    {
        using var player = new Player();
        var hero = EnterMarsh(player);
        GA_NpcTouchKilled[] Lights() => [.. GAMgr.Instance.GetAll().OfType<GA_NpcTouchKilled>()];
        Assert.True(player.Sees(() => Lights().Length == 4));
        uint exp = PlayerDatas.Instance.baseData.TotalExp;
        var light = Lights().MinBy(one => Vector3.Distance(one.Pos, hero.Pos))!;
        uint life = light.ClientInstID;
        hero.MoveToPosition(light.Pos, 0, false);
        Assert.True(player.Sees(() => GAMgr.Instance.GetByCID(life) is null));
        Assert.True(player.Sees(() => PlayerDatas.Instance.baseData.TotalExp > exp));
        Assert.Equal((3, exp + 20), (Lights().Length, PlayerDatas.Instance.baseData.TotalExp));
        hero.MoveToPosition(hero.Pos + new Vector3(3, 0, 0), 0, false);
        Assert.True(player.Sees(() => Lights().Length == 4, 40));
    });

    [Fact]
    public void Speech_bubbles_come_in_turn_and_with_pauses() => Fresh.Run(static () =>
    {
        using var player = new Player();
        EnterMarsh(player);
        var frog = GAMgr.Instance.GetAll().OfType<GA_NpcFightNorm>().First();
        var row = NPCDialogueBubble.FindConfig(SpeakerId, 0)!;
        string Say()
        {
            var bubble = NPCDialogueBubble.TimingShow(SpeakerId, frog.MP_Name!, CameraController.Instance?.CameraObject);
            return bubble?.Owner.FindDeep("Words")!.Get<Label>()!.Text ?? "-";
        }

        // Bubbles appear by chance, so it takes several tries.
        string Next()
        {
            player.Sees(static () => false, row.NextTime + 0.5);
            for (int i = 0; i < 200; i++) if (Say() is not "-" and var words) return words;
            return "-";
        }

        var heard = row.Dialogues.Append(row.Dialogues[0]).Select(line => (line, Next())).ToArray();
        Assert.All(heard, static one => Assert.Equal(one.line, one.Item2));
        Assert.All(Enumerable.Range(0, 100), _ => Assert.Equal("-", Say()));
        Assert.Null(NPCDialogueBubble.GetDialogue(71001, 0));

        // A bubble that was hidden already and is used by another figure now must stay.
        var first = DialogueBubblePool.Require(DialogueBubble.Pattern.NPC)!;
        first.Show("Ribbit", frog.MP_Name!, null);
        player.Sees(static () => false, 3);
        Assert.False(first.Owner.Active);
        NPCDialogueBubble.Recyle(first);
        Assert.NotSame(DialogueBubblePool.Require(DialogueBubble.Pattern.NPC), DialogueBubblePool.Require(DialogueBubble.Pattern.NPC));
    });
}
