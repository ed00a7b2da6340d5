using System.Collections;
using System.Reflection;
using PracticeWorld.Features;
using PracticeWorld.Story;
using Vexal.UI;

namespace Client.Tests.Login;

public class SameComputerTests
{
    const uint Ann = 7, Ben = 8, Village = 10020;

    static string ChatWith(uint partner) => string.Join(' ', ChatCtrl.Inst.GetChatInfo((int)partner)?.Select(static line => line.content) ?? []);

    static void LogIn(Player player, string account)
    {
        player.LogIn(account);
        player.Until(GameNetSystem.NetState.Connected, 20);
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 40));
    }

    /// <summary>Opens the settings for auto-fight and returns their page.</summary>
    static TreeObject OpenFightSettings(Player player)
    {
        WindowCenter.Instance.Open<SettingUpWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.Get<HangUpWin>() is { windowState: Window.WindowState.Opened }, 5));
        return WindowCenter.Instance.Get<HangUpWin>()!.Owner;
    }

    static TextEntry OpenChatInput(Player player)
    {
        WindowCenter.Instance.Open<ChatWin>();
        Assert.True(player.Sees(static () => WindowCenter.Instance.Get<ChatWin>() is { windowState: Window.WindowState.Opened }, 5));
        return WindowCenter.Instance.Get<ChatWin>()!.Owner.FindBelow<TextEntry>()!;
    }

    static string Describe(TreeObject settings) =>
        $"{settings.FindBelow<SlideBar>()!.Value} {string.Join(' ', settings.FindAllBelow<TickBox>().Select(static box => box.IsOn))}";

    // Two players share a computer. Neither finds the chats, drafts, friends, team, guild, mails or settings of the other, and each finds his own
    // chats, friends, team and guild again.
    [Fact]
    public void The_next_player_finds_no_data_of_the_last() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            foreach (var (name, id) in ((string, uint)[])[("Ann", Ann), ("Ben", Ben)])
                player.World.Accounts.GetOrCreate(name).Hero =
                    new() { ID = id, Name = name, Job = 1, Level = 60, StartLevel = 60, MapID = (ushort)Village, X = 180, Y = 44 };
        });
        ModelCenter.Instance.Init();
        LogIn(player, "Ann");
        var (teams, friends) = (TeamModel.Instance, FriendsModel.Instance);
        var guild = PlayerDatas.Instance.fairyData;
        uint mei = Travellers.All[0].ID;
        ChatCtrl.Inst.SendFriendChat("Between us: soup.", (int)mei);
        GameNetSystem.Instance.SendInfo(new C0201_tagCTalkGong { Content = "Ann was here." });
        friends.OnClickAddFriend(mei);
        teams.RequestCreateTeam(31080, 0, 15, 100);
        GameNetSystem.Instance.SendInfo(new CA404_tagCGPyCreatFamily { Name = "Larkspur" });
        player.World.RunAndWait(() => player.World.Get<Mail>().Write(player.World.Accounts.GetOrCreate("Ann").Hero!, "Mei", "For Ann", "Alone.", []));
        Assert.True(player.Sees(() => ChatWith(mei) != "" && friends.IsInGroup(mei, GroupType.Friend) && teams.myTeam.inTeam && guild.HasFairy, 20));
        Assert.Contains(ChatCtrl.Inst.GetChatUpInfo(), static line => line.content == "Ann was here.");

        var settings = OpenFightSettings(player);
        var defaults = Describe(settings);
        settings.FindBelow<SlideBar>()!.Value = 30;
        foreach (var box in settings.FindAllBelow<TickBox>()) box.OnClick(new());
        OpenChatInput(player).Text = "To be continued";
        ChatCtrl.Inst.presentChatType = ChatInfoType.Fairy;

        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        LogIn(player, "Ben");
        Assert.DoesNotContain(ChatCtrl.Inst.GetChatUpInfo(), static line => line is ChatUeseData);
        Assert.Equal(("", false, false, false),
            (ChatWith(mei), friends.IsInGroup(mei, GroupType.Friend), teams.myTeam.inTeam, guild.HasFairy));
        Assert.Equal(1, teams.levelMinBuf);
        Assert.DoesNotContain(MailAllModel.Instance.GetTimeOrderMaillist(), static mail => mail.Title == "For Ann");
        Assert.Equal(("", ChatInfoType.World), (OpenChatInput(player).Text, ChatCtrl.Inst.presentChatType));
        Assert.Equal(defaults, Describe(OpenFightSettings(player)));

        // Ben joins a team. Its window, which Ann has used before, shows at once that he is ready automatically.
        foreach (var window in (string[])[nameof(SettingUpWin), nameof(ChatWin)]) WindowCenter.Instance.CloseImmediately(window);
        PackageRegedit.Distribute(new HB902_tagGCTeamMemberInfo
        {
            TeamID = 3, TagMapID = 31080, MemberList = [new() { PlayerID = mei, Name = "Mei", MemberLV = 2 }, new() { PlayerID = Ben, Name = "Ben" }],
        });
        WindowCenter.Instance.Open("TeamFrameWin", false, 1);
        Assert.True(player.Sees(static () => UITestDriver.Find("m_AutoPrepareSetting") is not null, 5));
        teams.myTeam.autoPrepare.SetAutoPreapare(31080, 0, true, true);
        Assert.True(player.Sees(static () => UITestDriver.Find("m_CancelAutoPrepare") is not null, 1));

        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        LogIn(player, "Ann");
        Assert.StartsWith("Between us: soup.", ChatWith(mei));
        Assert.True(player.Sees(() => friends.IsInGroup(mei, GroupType.Friend) && teams.myTeam.inTeam && guild.HasFairy, 10));
    });

    /// <summary>
    /// Everything except times that these parts of the client keep between two frames. All of them do something without a press.
    /// </summary>
    static string DescribeAutomation()
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        object[] parts = [HeroControl.Instance, MapTransferUtility.Instance, PopupWindowsProcessor.Instance, SettingEffectMgr.Instance, PrepareHandler.Instance];
        return string.Join('\n', parts.SelectMany(static part => part.GetType().GetFields(own)
            .Where(static field => field.FieldType != typeof(float) && !typeof(Delegate).IsAssignableFrom(field.FieldType))
            .Select(field => $"{part.GetType().Name}.{field.Name}: {(field.GetValue(part) is ICollection all ? all.Count : field.GetValue(part))}")));
    }

    // Nothing that the hero does by himself may depend on what the last hero was doing.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_next_hero_goes_on_as_if_nobody_had_played_before(bool leavesInDungeon) => Fresh.Run(() =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.World.RunAndWait(() =>
        {
            foreach (var (name, id, level) in ((string, uint, ushort)[])[("Ann", Ann, 90), ("Ben", Ben, 12)])
                player.World.Accounts.GetOrCreate(name).Hero =
                    new() { ID = id, Name = name, Job = 1, Level = level, StartLevel = level, MapID = MapIds.Village, X = (ushort)(100 + level), Y = 134 };
        });
        ModelCenter.Instance.Init();
        LocalSave.SetBool(HeroControl.GetAutoKey(Ann), false);
        LogIn(player, "Ben");
        player.Play.Wait(1);
        var before = DescribeAutomation();
        void LogOut()
        {
            Player.Net.LoginOut();
            Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        }
        LogOut();

        LogIn(player, "Ann");
        if (leavesInDungeon)
        {
            DungeonModel.Instance.SingleChallenge(new(MapIds.SoulsDungeon, 0));
            Assert.True(player.Sees(static () => PlayerDatas.Instance.baseData.MapID == MapIds.SoulsDungeon && !StageLoad.Instance.isLoading, 60));
            Assert.True(player.Sees(static () => UITestDriver.CanClick("AutoBtn"), 20));
            player.Play.Click("AutoBtn").Wait(5);
            Assert.True(HeroControl.Instance.IsAutoOn);
        }
        else player.Play.Hold(Key.W, 0.4);
        LogOut();

        LogIn(player, "Ben");
        player.Play.Wait(1);
        Assert.Equal(before, DescribeAutomation());
    });

    // The first player has been asked whom his hero gives a net, and has reached his limit of play time. He is talking to one of the two people when
    // he opens the settings to change the account. The next one has the same choice, and stands at the same place.
    [Fact]
    public void The_next_hero_waits_only_for_his_own_player() => Fresh.Run(static () =>
    {
        const int quest = 1006, choice = 3, keeper = 10001;
        const uint limit = DTCB105_tagMCPlayerWallow.MaxOnlineSeconds;
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        FuncConfigConfig.Get("TaskAuto")!.Numerical1 = "999";
        PracticeWorld.Hero Add(string name, uint id)
        {
            var hero = new PracticeWorld.Hero { ID = id, Name = name, Job = 1, Level = 20, StartLevel = 20, MapID = MapIds.Village, X = 128, Y = 68 };
            var quests = PracticeWorld.Features.Quests.GetQuests(hero);
            quests.Done.UnionWith(QuestCatalog.Main.Where(static one => one < quest));
            quests.Running[quest] = new() { Step = choice };
            return player.World.Accounts.GetOrCreate(name).Hero = hero;
        }
        PracticeWorld.Hero ann = null!, ben = null!;
        player.World.RunAndWait(() => (ann, ben) = (Add("Ann", Ann), Add("Ben", Ben)));
        ModelCenter.Instance.Init();
        static bool IsAskedToChoose() => ScreenProbe.Texts.Any(static text => text.Text.Contains("You decide"));
        static bool IsInDialogue() => WindowCenter.Instance.IsInDialogue;

        LogIn(player, "Ann");
        Assert.True(player.Sees(IsAskedToChoose, 20), HeroControl.Instance.Status);
        MapTransferUtility.Instance.MoveToNPC(keeper, 0, false);
        Assert.True(player.Sees(IsInDialogue, 40), HeroControl.Instance.Status);
        WindowCenter.Instance.Open<SettingUpWin>();
        Assert.True(player.Sees(static () => !IsInDialogue(), 3));
        Player.Net.PushPackage(new HB105_tagMCPlayerWallow { Open = 1, OnlineTime = limit }, ServerType.Main);
        Assert.True(player.Sees(static () => HeroControl.Instance.Hindrance == Hindrance.PlayTimeOver, 2), HeroControl.Instance.Status);

        Player.Net.LoginOut();
        Assert.True(player.Sees(static () => StageLoad.Instance is { currentStage: LoginStage, isLoading: false }, 30));
        player.World.RunAndWait(() => (ben.X, ben.Y) = (ann.X, ann.Y));
        LogIn(player, "Ben");
        Assert.False(player.Sees(IsInDialogue, 3), "He talks to the person to whom the last hero has talked");
        Assert.Equal(Hindrance.PlayerMustChoose, HeroControl.Instance.Hindrance);
        Assert.True(player.Sees(IsAskedToChoose, 20), "His player isn't asked to choose");
    });
}
