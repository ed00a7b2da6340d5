using PracticeWorld;
using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests.Starting;

public class FirstMinuteTests
{
    const string Folder = "The first visit's folder";

    static bool Open<T>() where T : Window => WindowCenter.Instance.IsOpen<T>();
    static bool IsInWorld(Player player) => player.Sees(() => Player.Net.netState == State.Connected && Open<MainInterfaceWin>(), 40);

    /// <summary>The program ends and starts again. The second run uses the files of the first one.</summary>
    [Fact]
    public void A_new_player_finds_his_hero_after_a_restart()
    {
        Fresh.Run(static () => FirstVisit());
        Fresh.Run(static () => SecondVisit());
    }

    static Player Start()
    {
        var player = new Player(fromTheStart: true);
        player.Play.FrameLength = 0.05;
        Assert.True(player.Sees(() => LaunchPostProcess.Instance.completed && UITestDriver.Find("m_EnterGame") is not null, 60));
        player.Play.Wait(1);
        return player;
    }

    static void FirstVisit()
    {
        AppContext.SetData(Folder, StoreRoots.Persistent);
        using var player = Start();
        player.World.IsSaved = true;
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = new() { Name = "Annabel", Job = 2 });
        var play = player.Play;
        play.Click("m_UserHelp").Wait(1).Click("m_Issues").Wait(0.5);
        Assert.NotNull(UITestDriver.Find("My hero is gone"));
        play.Key(Key.Escape).Wait(1);
        play.Click("m_ServerSelect").Wait(1).Click("Recommended").Wait(0.5).Click("m_ServerBehaviour_1").Wait(1);
        play.Type("m_Account", "Ann").Click("m_EnterGame");
        Assert.True(player.Sees(Open<CreateRoleWin>, 40));
        play.Wait(1).Type("m_NameInput", "Annabel").Click("m_Create");
        Assert.True(player.Sees(() => UITestDriver.Find(SysInfoConfig.Get("RepeatName")!.richText) is not null));
        play.Type("m_NameInput", "Lin").Click("m_Create");
        Assert.True(IsInWorld(player));
        // For a new hero the server sends the player record a second time.
        Assert.True(player.Sees(() => CreateRolePostProcessor.HasPlayMovie((int)PlayerDatas.Instance.PlayerId)));
        Assert.False(player.Sees(() => false, 2));

        NetworkFaults.Drop(player.World);
        Assert.True(player.Sees(() => Player.Net.netState != State.Connected));
        Assert.True(player.Sees(() => Player.Net.netState == State.Connected || Open<DisconnectHintWin>(), 40));
        if (Open<DisconnectHintWin>()) play.Wait(0.5).Click("m_Confirm");
        Assert.True(IsInWorld(player));

        // The guide shows the player the first step. He takes it and closes the guide.
        Assert.True(player.Sees(Open<NewBieWin>));
        play.Hold(Key.W, 1).Key(Key.Enter).Wait(0.5);
        Assert.True(Open<NewBieWin>() && !Open<ChatWin>());
        play.Key(Key.Escape).Wait(0.5);
        Assert.False(Open<NewBieWin>());
        play.Key(Key.Escape).Run(5).Click("m_Leave");
        Assert.True(FrameLoop.Ending);
        FrameLoop.NotifyQuit();
    }

    static void SecondVisit()
    {
        StoreRoots.Persistent = (string)AppContext.GetData(Folder)!;
        using var player = Start();
        var known = player.World.Accounts.GetOrCreate("Ann").Hero!;
        player.Play.Click("m_EnterGame");
        Assert.True(player.Sees(Open<SelectRoleWin>, 40));
        player.Play.Wait(1);
        Assert.NotNull(UITestDriver.Find("Lin"));
        player.Play.Key(Key.Enter);
        Assert.True(IsInWorld(player));
        var hero = PlayerDatas.Instance.baseData;
        Assert.Equal(("Lin", known.ID, known.MapID), (hero.PlayerName, hero.PlayerID, (ushort)hero.MapID));
        Assert.InRange(Vector3.Distance(PlayerDatas.Instance.hero!.Pos, new(known.X / 2f, PlayerDatas.Instance.hero!.Pos.Y, known.Y / 2f)), 0, 1);
    }
}
