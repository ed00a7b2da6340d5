using Vexal.UI;
using Client.Tests.World;

namespace Client.Tests.Events;

/// <summary>When campaigns run, and which events tell the client about it.</summary>
public class OperationTests
{
    static OperationBase CreateCampaign(string from, string to, int resetType = 0, bool dayReset = true, int advance = 0, params string[] slots)
    {
        var campaign = new OperationBase
        {
            startDate = OperationTimeHepler.ParseOperationDate(from), endDate = OperationTimeHepler.ParseOperationDate(to),
            resetType = resetType, dayReset = dayReset, inAdvanceMinute = advance,
        };
        campaign.times.AddRange(slots.Select(static slot => OperationTimeHepler.ParseOperationTime(slot.Split('-')[0], slot.Split('-')[1])));
        return campaign;
    }

    /// <summary>
    /// "open" or "shut", the index of the day or hour, and three times in seconds: until the end, until the next daily reset, and until the
    /// start.
    /// </summary>
    static string DescribeAt(OperationBase campaign, string when)
    {
        var now = TimeUtility.ServerNow = DateTime.Parse("2024-03-" + when);
        return $"{(campaign.InTime(now) ? "open" : "shut")} {campaign.IndexOfTime(now, 0)} {campaign.GetSurplusTime(now)} "
            + $"{campaign.GetResetSurplusTime()} {campaign.GetSecondsBeforeStart(now)}";
    }

    [Fact]
    public void The_day_of_a_campaign_begins_by_its_reset_type() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        foreach (var (resetType, when, expected) in new[]
        {
            (0, "01 00:00:00", "open 0 259200 86400 0"),
            (0, "03 23:59:59", "open 2 1 1 0"),
            (0, "04 00:00:00", "shut 0 0 0 -259200"),
            (1, "01 04:00:00", "shut 0 0 0 3600"),
            (1, "02 03:00:00", "open 0 93600 7200 0"),
            (1, "03 04:59:59", "open 1 1 1 0"),
            (1, "03 05:00:00", "shut 2 0 0 -172800"),
            (2, "02 06:00:00", "open 1 151200 82800 0"),
            (2, "03 06:00:00", "open 2 64800 64800 0"),
            (3, "02 12:00:00", "shut 1 0 0 -129600"),
        })
            Assert.Equal((when, expected), (when, DescribeAt(CreateCampaign("2024-3-1", "2024-03-03", resetType), when)));
    });

    [Fact]
    public void Hours_of_a_campaign_count_to_the_minute() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        var evenings = CreateCampaign("2024-03-01", "2024-03-02", 0, true, 60, "10:00-12:00", "20:00-22:00");
        Assert.Equal("open 1 1 1 0", DescribeAt(evenings, "01 21:59:59"));
        Assert.Equal("shut 0 0 0 -7200", DescribeAt(evenings, "01 22:00:00"));
        Assert.Equal("shut 0 0 0 3600", DescribeAt(evenings, "01 19:00:00"));
        Assert.Equal((true, 1), (evenings.InAdvanceTime(TimeUtility.ServerNow), evenings.IndexOfTime(TimeUtility.ServerNow, -1)));
        var tomorrow = CreateCampaign("2024-03-02", "2024-03-02", 0, true, 60, "20:00-22:00");
        Assert.Equal("shut 0 0 0 90000", DescribeAt(tomorrow, "01 19:00:00"));
        Assert.False(tomorrow.InAdvanceTime(TimeUtility.ServerNow));
        Assert.Equal("09:05-21:00", OperationTimeHepler.ParseOperationTime("9:5", "21:00").ToString());
        // A one-day campaign that would end at five before it begins lasts until midnight. An invalid date never begins.
        Assert.Equal("open 0 43200 43200 0", DescribeAt(CreateCampaign("2024-03-01", "2024-03-01", 1), "01 12:00:00"));
        Assert.Equal("shut 0 0 0 0", DescribeAt(CreateCampaign("2024/03/01", "2030-03-01", 0, true, 60, "10:00-12:00"), "01 11:00:00"));
    });

    static HAC06_tagGCMultiExpRateInfo CreateRecord(string from, string to, params (string, string)[] slots) => new()
    {
        StartDate = from, EndtDate = to, LimitLV = 10, AddExpRate = 10000,
        ActivityTime = [.. slots
            .Select(static slot => new HAC06_tagGCMultiExpRateInfo.tagGCMultiExpRateTime { StartTime = slot.Item1, EndtTime = slot.Item2 })],
    };

    [Theory]
    [InlineData(15000, "1.5 times")]
    [InlineData(20000, "double")]
    [InlineData(30000, "3 times")]
    public void The_factor_for_experience_fits_into_a_sentence(int factor, string text) => Fresh.Run(() =>
    {
        TestClient.Begin();
        Assert.Equal(text, new OperationMultiExp { multiple = factor }.GetMultipleCHS());
    });

    [Fact]
    public void A_broken_record_changes_nothing() => Fresh.Run(static () =>
    {
        PackageRegedit.Init();
        var helper = OperationTimeHepler.Instance;
        var heard = new List<string>();
        helper.operationTimeUpdateEvent += type => heard.Add($"new {type}");
        helper.operationServerCloseEvent += type => heard.Add($"closed {type}");
        helper.operationEndEvent += (type, state) => heard.Add($"end {type} {state}");

        TestClient.Receive(CreateRecord("2024-03-01", "2024-3-3", ("9:30", "12:00")));
        Assert.True(helper.TryGetOperation<OperationMultiExp>(Operation.MultipleExp, out var record));
        Assert.Equal((20000, 10, "09:30-12:00"), (record.multiple, record.limitLv, record.times[0].ToString()));
        Assert.False(helper.TryGetOperation<EventDaysTime>(Operation.MultipleExp, out _));

        // The hours are invalid, so the valid dates before them must not be applied either.
        Assert.Throws<FormatException>(() => helper.UpdateMultipleExp(CreateRecord("2024-05-01", "2024-05-03", ("noon:0", "12:00"))));
        Assert.Equal((3, 1), (record.startDate.month, record.times.Count));

        TestClient.Receive(CreateRecord("2024-03-01", ""));
        Assert.False(helper.TryGetOperationTime(Operation.MultipleExp, out _));
        Assert.Equal("new MultipleExp, closed MultipleExp, end MultipleExp 0, end MultipleExp 1", string.Join(", ", heard));
    });

    [Fact]
    public void Goods_of_a_rush_sale_have_their_hours() => Fresh.Run(static () =>
    {
        _ = new UITestDriver();
        var sale = new OperationFlashRushToBuy { startDate = new(2024, 3, 1), endDate = new(2024, 3, 2), inAdvanceMinute = 30 };
        sale.times.Add(new(10, 0, 11, 0));
        sale.ParsePackage(new() { ShopInfo = [new() { DayIndex = 0 }, new() { DayIndex = 1, GiftbagInfo = [new(), new(), new() { ItemID = 5 }] },
            new() { DayIndex = 1, TimeIndex = 7 }] });
        Assert.True(sale.TryGetFlashItem(10002, out var shop, out var good));
        Assert.Equal((1, 5), (shop.dayIndex, good.itemId));
        string State(string when, int hour = 0)
        {
            TimeUtility.ServerNow = DateTime.Parse("2024-03-" + when);
            return $"{sale.GetBuyTimeState(TimeUtility.ServerNow, 0, hour, out int seconds)} {seconds} {sale.SatisfyOpenCondition()}";
        }
        Assert.Equal(["-1 1200 True", "-1 7200 False", "0 60 True", "1 0 True"],
            [State("01 09:40"), State("01 08:00"), State("01 10:59"), State("01 11:00", 7)]);
    });

    [Fact]
    public void Each_start_and_end_of_a_campaign_is_reported_once() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 0.5 };
        PackageRegedit.Init();
        StageLoad.Instance.currentStage = new TreeObject("Stage").Add<DungeonStage>();
        PlayerDatas.Instance.baseData.LV = 10;
        var helper = OperationTimeHepler.Instance;
        var heard = new List<string>();
        helper.operationStartEvent += (type, state) => heard.Add($"{type} begins {state}");
        helper.operationStartEvent += (_, _) => throw new InvalidOperationException("a broken listener");
        helper.operationEndEvent += (type, state) => heard.Add($"{type} ends {state}");
        string DescribeAt(string when)
        {
            heard.Clear();
            TimeUtility.ServerNow = DateTime.Parse("2024-03-" + when);
            play.Wait(3);
            return string.Join(", ", heard);
        }

        var page = MultipleExpModel.Instance;
        TestClient.Receive(CreateRecord("2024-03-02", "2024-03-02", ("10:00", "12:00")));
        Assert.Equal("MultipleExp ends 1, MultipleExp ends 0", DescribeAt("01 11:00"));
        Assert.Equal("MultipleExp begins 1", DescribeAt("02 09:00"));
        Assert.Equal("MultipleExp begins 0", DescribeAt("02 10:00"));
        // The red point of its page goes off after the last hours.
        Assert.Equal(("", true), (DescribeAt("02 11:00"), page.priorityOpen));
        Assert.Equal(("MultipleExp ends 0", false), (DescribeAt("02 12:00"), page.priorityOpen));
        Assert.Equal("MultipleExp ends 1", DescribeAt("03 00:00"));
        // A campaign doesn't start for a hero below its level.
        TestClient.Receive(CreateRecord("2024-03-03", "2024-03-03"));
        PlayerDatas.Instance.baseData.LV = 9;
        Assert.Equal("", DescribeAt("03 01:00"));
    });
}
