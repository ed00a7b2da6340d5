using Vexal.UI;

namespace Client.Tests.Growth;

public class SettingsTests
{
    const int SimulatedPlayerId = 9001;

    static T Model<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
    static PlayerBaseData Data => PlayerDatas.Instance.baseData;
    static string Name => UIHelper.ServerStringTrim(Data.PlayerName);

    [Fact]
    public void Requests_of_a_group_wait_for_each_other()
    {
        var (group, said) = (new BusinessEquationController(), new List<string>());
        Action<bool, int>? answer = null;
        var slow = new BusinessEquation(group).Do(result => answer = result).OnExpect(() => said.Add("done"))
            .OnOutExpect(error => said.Add($"{error}"));
        var barred = new BusinessEquation(group).When(static (out int error) => { error = 3; return false; }).Do(result => result(true, 0))
            .OnOutExpect(error => said.Add($"{error}"));
        slow.Invoke();
        barred.Invoke();
        Assert.Empty(said);
        answer!(true, 0);
        barred.Invoke();
        slow.Invoke();
        answer(false, 7);
        Assert.Equal(["done", "3", "7"], said);
    }

    [Fact]
    public void Saved_commands_keep_their_order_and_semicolons() => Fresh.Run(static () =>
    {
        var model = Model<GMCmdModel>();
        foreach (var line in (string[])["A", "B;C", "100%", "A"]) model.SetRecordCmdlist(line);
        model.Save();
        var later = new GMCmdModel();
        later.Init();
        Assert.Equal(["B;C", "100%", "A"], later.GetRecordCmdlist());
    });

    [Fact]
    public void The_quality_setting_changes_the_drawing_quality() => Fresh.Run(static () =>
    {
        string[] words = ["QUALITY_LOW", "QUALITY_MED", "QUALITY_HGH"];
        foreach (var quality in Enum.GetValues<GameQuality>())
        {
            SystemSetting.SetQualityLevel(quality, false);
            Assert.Equal([words[(int)quality]], words.Where(DrawSettings.IsOn));
        }
    });

    [Fact]
    public void The_wheels_for_the_quiet_hours_show_the_set_time_at_once() => Fresh.Run(static () =>
    {
        World.TestClient.Begin();
        SetFreeTimeWin.SetTitleName(1, 22, 45);
        World.TestClient.Play.WaitUntil(static () => UITestDriver.Find("hourlistCtrl") is not null, 5);
        static string? GetMiddle(string name)
        {
            var wheel = UITestDriver.Find(name)!;
            return wheel.FindAllBelow<FreeTimeCell>().Find(cell => MathF.Abs(cell.At.Position.Y - wheel.At.Position.Y) < 1)?.Owner
                .FindBelow<Label>()!.Text;
        }
        Assert.Equal(("22", "45"), (GetMiddle("hourlistCtrl"), GetMiddle("minutelistCtrl")));
    });

    [Fact]
    public void All_activity_reminders_are_on_for_a_new_hero() => Fresh.Run(static () =>
    {
        Items.Bag.Begin(level: 1);
        ModelCenter.Instance.Init();
        var push = Model<SetPrivateModel>();
        push.OnPlayerLoginOk();
        World.TestClient.Receive(new HB202_tagMCPushNotificationsSetting { TimeStr = "23:00-07:00" });
        int first = push.hangUpPushlist.Count;
        Assert.Equal((false, true, true),
            (push.GetSwitchStateByIndex(first - 1), push.GetSwitchStateByIndex(first), push.GetSwitchStateByIndex(first + 1)));
    });

    /// <summary>
    /// The list of activities is sorted differently at noon and in the evening. Each switch must still belong to the same activity.
    /// </summary>
    [Theory]
    [InlineData("12:00:00")]
    [InlineData("20:50:00")]
    public void A_reminder_is_set_only_for_the_chosen_activity(string now) => Fresh.Run(() =>
    {
        Items.Bag.Begin(level: 120);
        ModelCenter.Instance.Init();
        TimeUtility.ServerNow = DateTime.Parse("2026-01-06 " + now, System.Globalization.CultureInfo.InvariantCulture);
        var push = Model<SetPrivateModel>();
        World.TestClient.Receive(new HB202_tagMCPushNotificationsSetting { TimeStr = "23:00-07:00" });
        foreach (int activity in push.GetOpenDailyIdlist(true))
        {
            push.RefreshPushSet(push.GetSwitchIndexById(activity), true);
            push.OnPlayerLoginOk();
            push.GetPushNotifyTime(activity, out var expected);
            Assert.Equal(expected.Order(), SDKUtility.Instance.Reminders.Keys.Order());
            push.RefreshPushSet(push.GetSwitchIndexById(activity), false);
            push.RemoveActivityPush(activity);
        }
    });

    /// <summary>The heaven battle is on Tuesdays, Thursdays and Sundays from 20:45. The test runs on a Tuesday.</summary>
    [Theory]
    [InlineData("20:30:00", 15)]
    [InlineData("20:44:00", null)]
    [InlineData("20:50:00", 7 * 24 * 60 - 5)]
    public void A_reminder_is_set_for_the_next_opening(string now, int? minutes) => Fresh.Run(() =>
    {
        Items.Bag.Begin(level: 120);
        ModelCenter.Instance.Init();
        TimeUtility.ServerNow = DateTime.Parse("2026-01-06 " + now, System.Globalization.CultureInfo.InvariantCulture);
        var offsets = Model<SetPrivateModel>().GetPushNotifyTime(HeavenBattleModel.HeavenBattleDailyId, out var keys);
        int at = keys.FindIndex(static key => key == "14220");
        Assert.Equal(minutes, at < 0 ? null : offsets[at] / 60);
    });

    [Fact]
    public void The_server_keeps_settings_names_and_titles() => Trial.RunAll(
        new("of what he wants to be told, and when", 30, static world =>
        {
            world.Ask(new CB205_tagCMPushNotificationsSetting { OnoffBit = 5, TimeStr = "22:00-06:30" });
            world.Do(() => world.Get<PracticeWorld.Features.PushSettings>().OnLogin(world.Hero));
            return world.Last<HB202_tagMCPushNotificationsSetting>() is { } record ? (record.OnoffBit, record.TimeStr) : default;
        }, (5u, "22:00-06:30")),
        new("a code is good for one letter, however it is written", 30, static world =>
        {
            foreach (var code in (string[])["BELL", "bell", "BELT"])
                world.Do(() => world.Get<PracticeWorld.Features.Coupons>()
                    .UseCode(new("/", new() { ["roleid"] = world.Hero.Name, ["code"] = code }, "")));
            return (world.Sent.OfType<HA9A1_tagGCQueryCompensationResult>().Count(),
                string.Join(' ', world.Sent.OfType<H0212_tagNotifyCode>().Select(static notice => notice.Msg)));
        }, (1, "Code_Used Code_Unknown")),
        new("a new name costs its card", 30, static world =>
        {
            const int card = 953;
            string Renames(string name) { world.Ask(new CA122_tagUpdatePlayerName { NewName = name }); return world.Hero.Name; }
            var without = Renames("Linlin");
            world.Do(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, card));
            return (without, Renames("Linlin"), PracticeWorld.Features.Packs.Count(world.Hero, card));
        }, ("Ann", "Linlin", 0)),
        new("nobody takes the name of somebody else, and his card stays", 30, static world =>
        {
            const int card = 953;
            world.Add("Benny");
            world.Do(() => world.Get<PracticeWorld.Features.Packs>().TryAdd(world.Hero, card));
            world.Ask(new CA122_tagUpdatePlayerName { NewName = "Benny" });
            return (world.Hero.Name, PracticeWorld.Features.Packs.Count(world.Hero, card));
        }, ("Ann", 1)),
        new("the hundredth letter makes him the postman's friend", 30, static world =>
        {
            bool Friend(int letters)
            {
                world.Do(() => world.World.ReportActivity(world.Hero, PracticeWorld.HeroActivity.AnsweredLetter, letters));
                return PracticeWorld.Features.Titles.Has(world.Hero, 8008);
            }
            return (Friend(99), Friend(1));
        }, (false, true)),
        new("whoever looks at him sees his best clothes, and how many of them are good", 30, static world =>
        {
            const int old = 11201, newer = 11301, shield = 11722, collar = 19239;
            var ben = world.Add("Ben");
            world.Do(() =>
            {
                var worn = PracticeWorld.Features.Packs.GetPack(ben, PackType.Equip);
                worn.Clear();
                foreach (var (place, item) in ((int[])[old, collar, newer, shield]).Index()) worn[place + 1] = new() { Item = item };
            });
            world.Ask(new CA212_tagCMViewPlayerInfo { PlayerID = ben.ID });
            var record = world.Last<HA705_tagSCQueryPlayerCacheResult>()!;
            var shown = RecordReading.Parse(record.PropData)["EquipShowID"]!;
            // Of his best equipment set the hero wears only the shield. For the other slots the newest item is shown.
            return ((int)shown[0]!, (int)shown[1]!, (int)RecordReading.Parse(record.PlusData)["EquipOrangeCount"]!);
        }, (11722, 11301, 1)),
        new("over his head stands what he has earned", 30, static world =>
        {
            const int title = 8001;
            bool Wears() { world.Ask(new C0337_tagCPlayerChangeDienstgrad { GradID = title, State = 1 }); return world.Last<H0439_tagPlayerChangeDienstgrad>() is not null; }
            bool early = Wears();
            world.Do(() => world.Get<PracticeWorld.Features.Titles>().GiveTitle(world.Hero, title));
            return (early, Wears());
        }, (false, true)),
        new("a title that a hero wears and wins again is still over his head", 30, static world =>
        {
            const int quizWinner = 8020;
            void Wins() => world.Do(() => world.Get<PracticeWorld.Features.Titles>().GiveTitle(world.Hero, quizWinner));
            Wins();
            world.Ask(new C0337_tagCPlayerChangeDienstgrad { GradID = quizWinner, State = 1 });
            Wins();
            return world.Sent.Last(static record => record is H0336_tagPlayerGetDienstgrad or H0439_tagPlayerChangeDienstgrad)
                is H0439_tagPlayerChangeDienstgrad { GradID: quizWinner };
        }, true));

    [Fact]
    public void Another_players_gear_shows_a_suit_only_where_there_is_one() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(62);
        var gear = Model<OtherPlayerEquipModel>();
        bool ShowsSuit(int level)
        {
            gear.SelectLevel(level);
            Assert.True(player.Sees(() => gear.selectedLevel == level && WindowCenter.Instance.IsOpen<OtherPlayerEquipWin>()));
            player.Play.Wait(0.5);
            return UITestDriver.Find("m_SuitName") is not null;
        }
        gear.ViewPlayerEquip(new(RoleParticularModel.ProfileView, SimulatedPlayerId, 2, 3, 0, 0, 0, 0));
        Assert.Equal([false, true, false], ((int[])[1, 3, 2]).Select(ShowsSuit));
    });

    // Push settings, another player's profile, a gift code, developer commands and a new name, all through the client.
    [Fact]
    public void The_server_answers_the_requests_of_the_settings() => Fresh.Run(static () =>
    {
        using var player = new Player();
        PracticeWorld.Hero hero = new() { ID = 7, Name = "Lin", Job = 1, Level = 62, StartLevel = 62, MapID = 10010, X = 150, Y = 134 };
        player.World.RunAndWait(() => player.World.Accounts.GetOrCreate("Ann").Hero = hero);
        player.Play.FrameLength = 0.05;
        player.World.Web.UseForClient();
        var (push, gifts, others) = (Model<SetPrivateModel>(), Model<AwardExchangeModel>(), Model<RoleParticularModel>());
        _ = Model<RoleModel>();
        player.TypeAccount();
        Enter(player);
        Assert.Equal("23:00-07:00", push.GetContactFreeTime());
        SetFreeTimeWin.SetTitleName(1, 23, 0);
        player.Play.Wait(1).Drag("minutelistCtrl", new(0, 100)).Wait(1);
        var wheel = UITestDriver.Find("minutelistCtrl")!;
        var chosen = Assert.Single(wheel.FindAllBelow<FreeTimeCell>(), cell => MathF.Abs(cell.At.Position.Y - wheel.At.Position.Y) < 1);
        var minute = chosen.Owner.FindBelow<Label>()!.Text;
        player.Play.Click("sureBtn").Wait(1);
        Assert.Equal($"{push.startMinute}", minute);

        WindowCenter.Instance.Open<SettingUpWin>(false, 4);
        player.Play.Wait(1.5).Type("inputTitle", "A stone").Type("inputContent", "It floats").Click("putBtn").Wait(1).Click("OK");
        Assert.True(player.Sees(() => player.World.Get<PracticeWorld.Features.PublisherServices>().Report?["Title"] == "A stone", 5));
        WindowCenter.Instance.CloseImmediately(nameof(SettingUpWin));
        Assert.True(others.GetFuncFightPower(1) >= 0);

        Assert.Null(UITestDriver.Find("m_Supplement"));
        player.World.RunAndWait(() => hero.Send(new H0418_tagObjInfoRefresh { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer,
            RefreshType = (byte)PlayerDataType.HappyPoint, Value = 600 }));
        Assert.True(player.Sees(static () => UITestDriver.Find("m_Supplement") is not null, 5), "nobody says that the hourglass runs low");

        others.ViewKingFairyLeader(SimulatedPlayerId);
        Assert.True(player.Sees(() => others.GetViewPlayerData(SimulatedPlayerId)?.rolePropData.Name == "Su Qing", 5));
        Model<OtherPlayerEquipModel>().ViewPlayerEquip(new(RoleParticularModel.ProfileView, SimulatedPlayerId, 2, 0, 0, 0, 0, 0));
        Assert.True(player.Sees(static () => Model<OtherPlayerEquipModel>().GetEquipBriefs()?.Count > 0, 5));
        WindowCenter.Instance.CloseImmediately(nameof(OtherPlayerEquipWin));

        WindowCenter.Instance.Open<SettingUpWin>(false, 1);
        Assert.True(player.Sees(static () => WindowCenter.Instance.Get<SystemSetWin>() is { windowState: Window.WindowState.Opened }, 5));
        player.Play.Wait(0.5).Click("m_GiftCode");
        Assert.True(player.Sees(static () => WindowCenter.Instance.Get<AwardExchangeWin>() is { windowState: Window.WindowState.Opened }, 5));
        player.Play.Wait(0.5).Click("input").Type("bell").Click("receiveBtn");
        Assert.True(player.Sees(static () => WindowCenter.Instance.IsOpen<ExchangeGetItemWin>(), 10), "no gift came");
        WindowCenter.Instance.CloseImmediately(nameof(ExchangeGetItemWin));
        WindowCenter.Instance.CloseImmediately(nameof(WelfareWin));

        Model<GMCmdModel>().OnSendGMQuest("Give 953");
        player.Play.Wait(1);
        Assert.Equal(0, Model<PackModel>().GetItemCountByID(PackType.Item, 953, true));
        player.World.RunAndWait(() => player.World.Developers.Add("Ann"));
        Model<GMCmdModel>().OnSendGMQuest("Give 953");
        Assert.True(player.Sees(static () => Model<PackModel>().GetItemCountByID(PackType.Item, 953, true) == 1, 5));

        Model<RoleModel>().SetRename("Linlin");
        GameNetSystem.Instance.SendInfo(new CA122_tagUpdatePlayerName { NewName = "Linlin", ItemIndex = 1 });
        Assert.True(player.Sees(static () => Name == "Linlin", 60), Name);

        // The player leaves the game from the page of the settings.
        WindowCenter.Instance.Open<SettingUpWin>(false, 1);
        player.Play.Wait(1.5).Drag("m_SyncPlayerSlider", new(60, 0));
        var shownCount = UITestDriver.Find("m_SyncPlayerCount")!.Get<Label>()!.Text;
        Assert.NotEqual($"{SystemSetting.GetPlayerSyncCount()}", shownCount);
        FrameLoop.NotifyQuit();
        Assert.Equal($"{SystemSetting.GetPlayerSyncCount()}", shownCount);
    });

    static void Enter(Player player)
    {
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<SelectRoleWin>()));
        player.Play.Wait(0.5).Click("m_Begin");
        Assert.True(player.Sees(() => WindowCenter.Instance.IsOpen<MainInterfaceWin>() && !StageLoad.Instance.isLoading, 30));
    }
}
