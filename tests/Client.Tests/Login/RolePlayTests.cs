using Vexal.UI;
using State = GameNetSystem.NetState;

namespace Client.Tests.Login;

public class RolePlayTests
{
    static bool Open<T>() where T : Window => WindowCenter.Instance.IsOpen<T>();
    static string TypedName => UITestDriver.Find("m_NameInput")!.Get<TextEntry>()!.Text;

    // The whole way of a new player: he looks at both heroes, tries names that are refused, chooses a valid one, and enters the village.
    [Fact]
    public void A_player_creates_a_hero_and_enters_the_village() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = new() { Name = "Annabel", Job = 2 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(Open<CreateRoleWin>));
        int first = CreateRoleManager.Instance.selectedJob.value, other = 3 - first;
        player.Play.Wait(1).Type("m_NameInput", "Lin");
        player.Play.Click($"m_JobSelect{other}").Run(2);
        Assert.False(Open<CreateRoleWin>());
        Assert.True(player.Sees(Open<CreateRoleWin>));
        var play = player.Play.Wait(1);
        Assert.Equal((other, "Lin"), (CreateRoleManager.Instance.selectedJob.value, TypedName));
        var platform = TreeRoots.FindComponents<CreateRoleHeroPlatform>().Single();
        float turned = platform.At.LocalAngles.Y;
        play.Drag(new Vector2(660, 330), new(60, 0));
        Assert.Equal(60, MathF.Abs(Smoothing.AngleBetween(turned, platform.At.LocalAngles.Y)), 1f);

        foreach (var (name, notice) in ((string, string)[])[("Maximilian", "CreateRole_NameHint"), ("春夏秋冬春夏", "CreateRole_NameLimit")])
        {
            play.Type("m_NameInput", name).Run(3);
            Assert.NotNull(UITestDriver.Find(Language.Get(notice)));
        }
        foreach (var (name, why) in ((string, string)[])[("", "CreateRole_NameNull"), ("Al", "CreateRole_NameShort"),
            ("Maximilian", "CreateRole_NameLimit"), ("さくらさくらさく", "CreateRole_NameLimit"), ("a_b", "NameSigns")])
        {
            play.Type("m_NameInput", name);
            if (name == "") play.Key(Key.Delete);
            play.Click("Start your journey").Run(3);
            Assert.NotNull(UITestDriver.Find(Language.Get(why)));
        }
        play.Type("m_NameInput", "Annabel").Click("Start your journey");
        Assert.True(player.Sees(() => UITestDriver.Find("This name is already taken.") is not null));
        play.Type("m_NameInput", "Lin").Click("Start your journey");
        player.Until(State.Connected, 20);
        // For a new hero the server sends the player record a second time.
        Assert.True(player.Sees(() => CreateRolePostProcessor.HasPlayMovie((int)PlayerDatas.Instance.PlayerId)));
        Assert.False(player.Sees(() => false, 1));
        Assert.True(StageLoad.Instance is { isLoading: false, currentStage: DungeonStage });
        // The window must be open before the hero is hurt for the first time.
        Assert.True(Open<NearDeathWin>());

        var hero = PlayerDatas.Instance.hero!;
        NewBieCenter.Instance.CompleteAllGuides();
        play.Run(5);
        Assert.Equal(("Lin", other), (PlayerDatas.Instance.baseData.PlayerName, PlayerDatas.Instance.baseData.Job));
        Assert.NotNull(hero.Root!.Owner.FindDeep("Bip001 Prop1"));
        var start = hero.Pos;
        play.Hold(Key.W, 1);
        Assert.InRange(Vector3.Distance(start, hero.Pos), 3, 6);
        start = hero.Pos;
        play.Click(new Vector2(560, 330)).Wait(1.5);
        Assert.NotEqual(start, hero.Pos);

        play.Key(Key.Escape).Run(5).Click("m_Leave");
        Assert.True(FrameLoop.Ending);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]  // after the server has created the hero, but before the client learns of it
    public void A_broken_line_does_not_disturb_the_creation_of_a_hero(bool isCreated) => Fresh.Run(() =>
    {
        using var player = new Player();
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(Open<CreateRoleWin>));
        player.Play.Wait(1).Type("m_NameInput", "Lin");
        int job = CreateRoleManager.Instance.selectedJob.value;
        if (isCreated)
        {
            player.World.Faults.SendsNothing = true;
            player.Play.Click("Start your journey").Run(3);
        }
        PracticeWorld.NetworkFaults.Drop(player.World);
        player.World.Faults.SendsNothing = false;
        if (!isCreated)
        {
            Assert.True(player.Sees(static () => Player.Net.netState == State.AccountLogin));
            player.Until(State.CreateOrSelectRole);
            player.Play.Wait(1);
            Assert.Equal((job, "Lin"), (CreateRoleManager.Instance.selectedJob.value, TypedName));
            player.Play.Click("Start your journey");
        }
        player.Until(State.Connected, 30);
        Assert.Equal("Lin", PlayerDatas.Instance.baseData.PlayerName);
    });

    // The veil over the screen stays after the review service has accepted a name. It must go when the server then refuses the name.
    [Fact]
    public void After_a_taken_name_a_reviewed_player_can_type_another() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ben").Hero = new() { Name = "Annabel", Job = 2 });
        player.Play.FrameLength = 0.05;
        player.TypeAccount();
        Assert.True(player.Sees(Open<CreateRoleWin>));
        player.Play.Wait(1);
        using var review = new System.Net.HttpListener();
        var home = $"http://127.0.0.1:{new Uri(player.World.Web.Home).Port + 1}/";
        review.Prefixes.Add(home);
        review.Start();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                var call = await review.GetContextAsync();
                call.Response.OutputStream.Write("""{"result":"success"}"""u8);
                call.Response.Close();
            }
        });
        OutsideServices.Get().textCheck = home;
        OutsideServices.Get().publisherApps.Add(VersionConfig.Get().appId);
        LoginModel.Instance.sdkLoginResult = new() { account = "Ann" };
        player.Play.Type("m_NameInput", "Annabel").Click("Start your journey");
        Assert.True(player.Sees(() => UITestDriver.Find("This name is already taken.") is not null));
        player.Play.Type("m_NameInput", "Lin").Click("Start your journey");
        player.Until(State.Connected, 20);
    });

    [Fact]
    public void An_existing_hero_is_offered_at_login() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero =
            new() { ID = 7, Name = "Lin", Job = 1, Level = 12, MapID = 10010, X = 150, Y = 134 });
        player.TypeAccount();
        Assert.True(player.Sees(Open<SelectRoleWin>));
        player.Play.Run(5);
        Assert.NotNull(UITestDriver.Find("Lin"));
        PlayerDatas.Instance.loginInfo!.ExAttr17 = 0x10;
        player.Play.Click("Enter the world").Run(3);
        Assert.NotNull(UITestDriver.Find("This hero has been suspended."));
        PlayerDatas.Instance.loginInfo!.ExAttr17 = 0x2f;
        player.Play.Click("Enter the world");
        player.Until(State.Connected, 20);
    });

    [Fact]
    public void Timeline_steps_run_once_in_order() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var line = new CreateRoleTimeLine();
        var text = "";
        line.OnComplete(() => text += "end");
        line.AddNone(0.5f, () => text += "c ");
        line.AddNone(0, () => text += "a ");
        line.AddNone(0, () => { text += "b "; line.AddNone(0.6f, () => text += "d "); });
        play.Wait(0.4);
        Assert.Equal("a b ", text);
        line.Begin();
        play.Wait(1);
        Assert.Equal("a b c d end", text);
    });

    // The window must accept every random name that it suggests.
    [Fact]
    public void Random_names_are_valid() => Fresh.Run(static () =>
    {
        Assert.Equal("", RandomNameConfig.GetFirstName(1) + RandomNameConfig.GetSecondName(1));
        RandomNameConfig.Init(true);
        foreach (var family in RandomNameConfig.GetValues().Select(row => row.RandomName1).Where(name => name != ""))
            foreach (var given in RandomNameConfig.GetValues().Where(row => row.Sex != "").Select(row => row.RandomName2))
                Assert.True(UIHelper.SatisfyNameLength(family + given, out _), family + given);
        var left = new List<int>();
        int all = RandomNameConfig.GetValues().Count(row => row.RandomName1 != "");
        Assert.Equal(all, Enumerable.Range(0, all).Select(_ => RandomNameConfig.GetFirstName(left)).Distinct().Count());
    });
}
