using Vexal.UI;

namespace Client.Tests.Core;

/// <summary>Timers, alarms and countdowns, each with the clock it runs on.</summary>
public class TimerTests
{
    [Fact]
    public void Updaters_run_newest_first_and_once_per_interval() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        var heard = new List<string>();
        LogicUpdate a = new(0.25f), b = new(0);
        a.Start(() => heard.Add("replaced"));
        a.Start(() => heard.Add("a"));
        b.Start(() => { heard.Add("b"); if (heard.Count > 4) b.Destroy(); throw new InvalidOperationException("b fails"); });
        play.Run(4);
        Assert.Equal("b a b b b a", string.Join(' ', heard));
        play.Run(2);
        Assert.Equal(6, heard.Count);
        Clocks.Scale = 0;
        play.Run(10);
        Assert.Equal(6, heard.Count);
    });

    [Fact]
    public void Alarms_ring_once_newest_first() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        Clock.Init();
        var heard = new List<string>();
        Clock.AlarmAfter(0.35, () => heard.Add("first"));
        Clock.AlarmAfter(0.35, () => { heard.Add("second"); Clock.AlarmAfter(0, () => heard.Add("third")); throw new InvalidOperationException("fails once"); });
        Clock.Stop(Clock.AlarmAfter(0.1, () => heard.Add("stopped")));
        play.Run(3);
        Assert.Empty(heard);
        play.Run(1);
        Assert.Equal(["second", "first"], heard);
        play.Run(5);
        Assert.Equal(["second", "first", "third"], heard);
    });

    [Fact]
    public void Alarms_survive_a_device_clock_set_back() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        Clock.Init();
        int rung = 0;
        Clock.AlarmAfter(0.35, () => rung++);
        play.Host.Clock.Start = play.Host.Clock.Start.AddHours(-1);
        play.Run(6);
        Assert.Equal(1, rung);
    });

    [Fact]
    public void A_hero_can_drink_again_after_the_clock_was_set_back() => Fresh.Run(static () =>
    {
        const int potion = 3005, potionCooldown = 1;
        World.TestClient.Begin();
        var play = World.TestClient.Play;
        PackModel.Instance.MakeUseItemSuccess(0, potion);
        KnapsackTimeCDMgr.Instance.Register("potion", potion, PackModel.Instance.GetCooldown(potionCooldown));
        play.Host.Clock.Start = play.Host.Clock.Start.AddHours(-1);
        play.Wait(1);
        Assert.True(PackModel.Instance.GetCooldown(potionCooldown) > 0);
        play.Wait(20);
        Assert.Equal(0, PackModel.Instance.GetCooldown(potionCooldown));
        Assert.Null(KnapsackTimeCDMgr.Instance.GetItemCoolById("potion"));
    });

    [Fact]
    public void Waits_are_not_an_hour_longer_after_the_clock_was_set_back() => Fresh.Run(static () =>
    {
        const int item = 3005;
        World.TestClient.Begin();
        var play = World.TestClient.Play;
        var auction = AuctionModel.Instance;
        HB504_tagGCAddAuctionItemInfo offer = new() { AddAuctionItemList = [new() { ItemGUID = "1", ItemID = item }] };
        auction.OnPlayerLoginOk();
        auction.ReceivePackage(offer);
        Assert.True(auction.TryGetFocusAuctionPop(out _));
        auction.RemoveFocusItemPop();
        NeedForWhiteModel.Instance.FreeGoodsInfo(new() { OpenTime = 60 });
        play.Host.Clock.Start = play.Host.Clock.Start.AddHours(-1);
        play.Wait(61);
        auction.ReceivePackage(offer);
        Assert.True(auction.TryGetFocusAuctionPop(out _));
        Assert.Equal(0, NeedForWhiteModel.Instance.SecondsLeft);
    });

    /// <summary>
    /// A saved time may be in the future if the clock was set back. It counts if it is some hours ahead, but as long past if it is more than a
    /// day ahead.
    /// </summary>
    [Theory]
    [InlineData(-9, 0)] [InlineData(-8, 0)] [InlineData(-7, 1)] [InlineData(0, 8)] [InlineData(24, 32)] [InlineData(25, 0)]
    public void The_wait_for_the_next_free_use_survives_a_clock_set_back(int lastFreeInHours, int hoursLeft)
    {
        const double hour = 3600, now = 1000 * hour;
        Assert.Equal(hoursLeft * hour, ClockChanges.SecondsLeft(now + lastFreeInHours * hour, 8 * hour, now));
    }

    [Fact]
    public void Countdowns_report_the_seconds_left() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        var left = new List<float>();
        Action<float> tell = left.Add;
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.BagSort, 5, tell, 1);
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.SyncServerTime, 3,
            _ => throw new InvalidOperationException("keeps nobody else waiting"), 3);
        Assert.True(TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.BagSort, out var running));
        running!.func = tell;
        play.Wait(6);
        Assert.Equal([4, 3, 2, 1, 0], left);
        Assert.Equal("0", $"{left[^1]}");
        Assert.False(TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.BagSort, out _));
    });

    class TestActor : GActor;

    [Fact]
    public void A_countdown_stops_when_its_actor_dies() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        var heard = new List<string>();
        TestActor alive = new() { ActorInfo = new() }, dying = new() { ActorInfo = new() };
        AnyCountDownUtility.Instance.Create(1, alive, () => heard.Add("alive"));
        AnyCountDownUtility.Instance.Create(1, dying, () => heard.Add("dead"));
        AnyCountDownUtility.Instance.Create(1, null, () => heard.Add("nobody"));
        play.Wait(0.5);
        dying.ActorInfo.serverDie = true;
        Clocks.Scale = 0;
        play.Wait(1);
        Assert.Equal(["alive"], heard);
    });

    [Fact]
    public void Each_clock_event_is_raised_once_per_period() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.5 };
        play.Host.Clock.Start = new(2026, 1, 5, 10, 29, 58);
        var heard = new List<string>();
        var events = GlobalTimeEvent.Instance;
        events.secondEvent += () => throw new InvalidOperationException("a broken window");
        events.secondEvent += () => heard.Add("1s");
        events.fiveSecondEvent += () => heard.Add("5s");
        events.minuteEvent += () => heard.Add("1m");
        events.halfMinuteEvent += () => heard.Add("30s");
        events.fiveMinuteEvent += () => heard.Add("5m");
        events.tenMinuteEvent += () => heard.Add("10m");
        events.halfHourEvent += () => heard.Add("30m");
        events.hourEvent += () => heard.Add("1h");
        play.Run();
        Assert.Equal("1s 5s 1m 30s 5m 10m 30m 1h", string.Join(' ', heard));
        heard.Clear();
        play.Run(3);
        Assert.Equal("1s 1s 5s 1m 30s 5m 10m 30m", string.Join(' ', heard));
    });

    class Part : Component;

    [Fact]
    public void Day_hour_and_minute_events_follow_the_server_time() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.5 };
        var heard = new List<string>();
        var time = TimeMgr.Instance;
        time.OnDayEvent += () => heard.Add("day");
        time.OnHourEvent += () => heard.Add("hour");
        time.OnMinuteEvent += () => heard.Add("minute");
        time.OnSyntonyEvent += type => heard.Add($"{type}");
        play.Run();
        Assert.Equal(["day", "hour", "minute"], heard);

        heard.Clear();
        time.Register(TimeMgr.SyntonyType.BossShow, 5, () => heard.Add("never"));
        play.Wait(2);
        time.Register(TimeMgr.SyntonyType.BossShow, 5, () => throw new InvalidOperationException("is not asked again"));
        play.Wait(5);
        Assert.Empty(heard);
        play.Wait(2);
        Assert.Equal(["BossShow"], heard);

        heard.Clear();
        var part = new TreeObject("owner").Add<Part>();
        time.Register(part, _ => heard.Add("a"), 1, 3);
        time.Register(part, _ => heard.Add("ignored"), 1);
        play.Wait(10);
        Assert.Equal(["a", "a", "a"], heard);
    });

    [Fact]
    public void A_wait_of_an_object_calls_back_once() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        var heard = new List<string>();
        var owner = new TreeObject("owner");
        Part first = owner.Add<Part>(), second = owner.Add<Part>();
        Jw.Wait.Helper.SetWait(first, 0.3f);
        Jw.Wait.Helper.OnWait(first, _ => heard.Add("wait"));
        Jw.Wait.Helper.OnWaitCompelete(second, who => heard.Add(who == first ? "done" : "wrong"));
        Jw.Wait.Helper.DoWaitStart(second);
        play.Run(1);
        Jw.Wait.Helper.DoWaitPause(first);
        play.Run(5);
        Jw.Wait.Helper.DoWaitStart(first);
        play.Run(5);
        Assert.Equal(["wait", "wait", "done"], heard);
        Jw.Wait.Helper.DoWaitRestart(first);
        owner.Active = false;
        owner.Active = true;
        play.Run(5);
        Assert.Equal(3, heard.Count);
    });

    [Fact]
    public void The_upper_panel_is_notified_when_its_time_is_over() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.1 };
        int told = 0;
        CoroutineMgr.Instance.MainHighTipCdTimeEvent += () => told++;
        CoroutineMgr.Instance.OnMainStartCorUp(1);
        play.Wait(0.5);
        CoroutineMgr.Instance.OnMainStopCorUP();
        play.Wait(2);
        Assert.Equal(0, told);
        CoroutineMgr.Instance.OnMainStartCorUp(1);
        play.Wait(2);
        Assert.Equal(1, told);
        CoroutineMgr.Instance.StartBegRank(5);
        Assert.Equal((false, true), (CoroutineMgr.Instance.CanBegRank(5), CoroutineMgr.Instance.CanBegRank(6)));
        play.Wait(1.1);
        Assert.True(CoroutineMgr.Instance.CanBegRank(5));
        Assert.Same(WaitingForSecondConst.GetWaitForSeconds(0.25f), WaitingForSecondConst.GetWaitForSeconds(0.25f));
    });
}
