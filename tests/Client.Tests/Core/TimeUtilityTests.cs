namespace Client.Tests.Core;

public class TimeUtilityTests
{
    [Fact]
    public void The_server_clock_runs_on_from_its_last_record() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.5 };
        int told = 0;
        TimeUtility.OnServerTimeRefresh += () => throw new InvalidOperationException("a broken listener");
        TimeUtility.OnServerTimeRefresh += () => told++;
        new DTCA004_tagServerDateTime().Done(new HA004_tagServerDateTime { Year = 2024, Month = 3, Day = 12, Hour = 10 });
        play.Wait(1.5);
        Assert.Equal((new DateTime(2024, 3, 12, 10, 0, 1, 500), 1, 1), (TimeUtility.ServerNow, TimeUtility.Second, told));
        Assert.Equal(TimeUtility.AllSeconds, (int)(TimeUtility.ServerNow - TimeUtility.GetTime(0)).TotalSeconds);
        Assert.Equal(new DateTime(1970, 1, 2, 8, 0, 0), TimeUtility.GetTime(86400));
        Assert.True(TimeDownMgr.Instance.Get(TimeDownMgr.CoolTimeType.SyncServerTime, out _));

        TimeUtility.OnRefreshServerTime(new() { socketType = ServerType.CrossSever, Year = 2030, Month = 1, Day = 1 });
        Assert.Equal((2024, 2030, 1), (TimeUtility.Year, TimeUtility.CrossServerNow.Year, told));
    });

    [Fact]
    public void Opening_days_and_weeks_of_the_server_are_counted() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        TimeUtility.OnRefreshServerOpenDay(
            new() { Day = 1, IsMixServer = 1, MixDay = 5, OpenWeekday = 7, NowYear = 2024, NowMonth = 3, NowDay = 12, NowHour = 10 });
        Assert.Equal((1, true, 5, DayOfWeek.Sunday),
            (TimeUtility.OpenDay, TimeUtility.IsMixServer, TimeUtility.MixOpenDay, TimeUtility.openServerDayOfWeek));
        foreach (var (day, weeks) in new[] { (1, 0), (7, 1), (8, 1), (15, 2) })
        {
            TimeUtility.OpenDay = day;
            Assert.Equal(weeks, TimeUtility.OpenWeekCnt);
        }

        TimeUtility.OnRefreshCreateRoleTime(new() { CreateRoleTime = "2024-3-12 8:3:9" });
        Assert.Equal((new DateTime(2024, 3, 12, 8, 3, 9), 1), (TimeUtility.createRoleTime, TimeUtility.CreateDays));
        TimeUtility.ServerNow = new(2024, 3, 13, 0, 0, 1);
        Assert.Equal(2, TimeUtility.CreateDays);
        Assert.Equal((3, 0, 0), (WeekTime.Now.dayOfWeek, WeekTime.Now.startHour, WeekTime.Now.startMinute));
    });

    [Theory]
    [InlineData("HMS", 3725, "01:02:05")]
    [InlineData("HMS", 360000, "100:00:00")]
    [InlineData("HMS", -5, "00:00:-05")]
    [InlineData("MS", 3725, "02:05")]
    [InlineData("units", 90061, "1 day 1 h 1 min 1 s")]
    [InlineData("units", 3600, "1 h")]
    [InlineData("units", 0, "")]
    [InlineData("title", 86399, "23 h")]
    [InlineData("title", 3599, "60 min")]
    [InlineData("title", 0, "1 min")]
    [InlineData("retained", 60, "0 h 1 min 0 s")]
    [InlineData("rebate", 86401, "2 days")]
    [InlineData("rebate", 3601, "2 h")]
    [InlineData("rebate", 120, "2 min 0 s")]
    [InlineData("rebate", 7, "7 s")]
    public void Durations_are_formatted(string way, int seconds, string text)
    {
        if (!LanguageConfig.inited) LanguageConfig.Init(sync: true);
        Assert.Equal(text, way switch
        {
            "HMS" => TimeUtility.SecondsToHMS(seconds),
            "MS" => TimeUtility.SecondsToMS(seconds),
            "units" => TimeUtility.SecondsToDHMSCHS(seconds),
            "title" => TimeUtility.SecondsToTitleDHMS(seconds),
            "retained" => TimeUtility.SecondsToHMSCHSRetain(seconds, true, true, true),
            _ => TimeUtility.SecondsToConsumeRebate(seconds),
        });
    }

    [Theory]
    [InlineData(1, 10, 0, 0, 1, 12, 30, 0, -9000)]
    [InlineData(1, 8, 15, 30, 7, 23, 0, 0, 33330)]
    [InlineData(7, 8, 0, 0, 1, 9, 0, 0, 514800)]
    public void The_time_between_two_weekly_moments_runs_forward(int day, int hour, int minute, int second, int fromDay, int fromHour,
        int fromMinute, int fromSecond, int seconds) =>
        Assert.Equal(seconds, (new WeekTime(day, hour, minute, 0, 0, second) - new WeekTime(fromDay, fromHour, fromMinute, 0, 0,
            fromSecond)).TotalSeconds);

    [Fact]
    public void A_daily_reminder_counts_for_one_hero_until_the_day_ends() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 1 };
        TimeUtility.ServerNow = new(2024, 3, 12, 23, 59, 0);
        PlayerDatas.Instance.baseData.PlayerID = 1;
        var reminders = DayRemind.Instance;
        foreach (var key in (string[])[DayRemind.AUCTION_REDPOINT, "a key of some dungeon"])
        {
            Assert.False(reminders.GetDayRemind(key));
            reminders.SetDayRemind(key, 1);
            Assert.True(reminders.GetDayRemind(key));
        }
        PlayerDatas.Instance.baseData.PlayerID = 2;
        DTC0102_tagCDBPlayer.RaiseAfterPlayerDataInitialize();
        Assert.False(reminders.GetDayRemind("a key of some dungeon"));
        PlayerDatas.Instance.baseData.PlayerID = 1;
        DTC0102_tagCDBPlayer.RaiseAfterPlayerDataInitialize();
        Assert.True(reminders.GetDayRemind("a key of some dungeon"));
        play.Wait(61);
        Assert.False(reminders.GetDayRemind("a key of some dungeon"));
        Assert.Equal("3;13;0", LocalSave.GetString("a key of some dungeon1"));
    });
}
