using Vexal.UI;

namespace Client.Tests.Text;

public class SystemNoticeTests
{
    static H0212_tagNotifyCode Notice(string key, params object[] values) => new()
    {
        Msg = key,
        Pars = [.. values.Select(value => value is string text ? new H0212_tagNotifyCode.tagNotifyStr { Msg = text, Len = (byte)text.Length }
            : new() { MsgInt = (uint)(int)value })],
    };

    [Fact]
    public void Server_notices_reach_features_windows_and_chat() => Fresh.Run(static () =>
    {
        SysInfoConfig.Init(true);
        var texts = new List<string>();
        var notices = SysNotifyMgr.Instance;
        notices.sysNotifyEvent += (key, arguments) => texts.Add($"{key}:{string.Join(',', arguments)}");
        notices.OnSystemNotifyEvent += key => texts.Add("shown " + key);
        notices.RegisterCondition("LockRole", static (_, _) => false);
        notices.RegisterCondition("LockRole", static (_, _) => true);
        notices.RegisterCondition("RepeatName", static (_, _) => throw new InvalidOperationException("on purpose"));

        notices.ReceiveNotifyCode(Notice("NoSuchKey", "a b", 7));
        notices.ReceiveNotifyCode(Notice("LockRole"));
        Assert.Null(ServerTipDetails.RequireNormalHint());
        notices.ReceiveNotifyCode(Notice("RepeatName"));
        Assert.NotNull(ServerTipDetails.RequireNormalHint());
        notices.ShowTip("LockRole");
        Assert.Equal(SysInfoConfig.Get("LockRole")!.richText, ServerTipDetails.RequireNormalHint()!.message);
        Assert.Equal("NoSuchKey:ab,7 LockRole: RepeatName: shown RepeatName", string.Join(' ', texts));
    });

    [Fact]
    public void A_bell_that_rings_again_is_heard() => Fresh.Run(static () =>
    {
        _ = new HeadlessHost();
        AudioConfig.Init(true);
        SysInfoConfig.Init(true);
        SysNotifyMgr.Instance.ReceiveNotifyCode(Notice("BellRings", "Ann"));
        SoundPlayer.Instance.PlayUIAudio(SoundPlayer.defaultClickPositiveAudio);
        Assert.True(SysNotifyMgr.Instance.Get<SoundSource>()?.Playing);
    });

    [Fact]
    public void Queued_notices_are_sorted_by_priority() => Fresh.Run(static () =>
    {
        var arguments = new List<object?> { 1 };
        foreach (int order in new[] { 1, 5, 3, 5 })
        {
            ServerTipDetails.ShowServerTip($"tip {order}", arguments, order);
            arguments[0] = (int)arguments[0]! + 1;
        }
        Assert.Equal("5:2 5:4 3:3 1:1",
            string.Join(' ', Enumerable.Range(0, 4).Select(_ => ServerTipDetails.RequireServerTip()!)
                .Select(hint => $"{hint.order}:{hint.extentionData![0]}")));
        Assert.Null(ServerTipDetails.RequireServerTip());
    });

    [Fact]
    public void At_most_three_tips_are_shown_above_each_other() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        foreach (int number in new[] { 1, 2, 3, 4, 5 }) ScrollTip.ShowTip($"tip {number}");
        string Lines() => string.Join(' ', ScrollTip.m_ActiveTips.Select(tip => tip.Owner.FindBelow<RichText>()!.Text[4..]));
        play.Run(3);
        Assert.Equal("1 2", Lines());
        play.Wait(0.25);
        Assert.Equal("1 2 3", Lines());
        play.Wait(0.2);
        Assert.Equal("2 3 4", Lines());
        float above = ScrollTip.m_ActiveTips[0].At.LocalPosition.Y - ScrollTip.m_ActiveTips[1].At.LocalPosition.Y;
        Assert.Equal(50, above, 0.01f);
        Assert.True(play.WaitUntil(() => ScrollTip.m_ActiveTips.Count == 0, 6));
        ScrollTip.ShowTip("tip 6");
        Assert.Equal("6", Lines());
    });

    [Fact]
    public void A_marquee_waits_until_the_hero_is_in_the_world() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var stage = StageLoad.Instance;
        void Enter<T>() where T : Stage
        {
            stage.currentStage = new TreeObject("Stage").Add<T>();
            stage.BroadcastStageLoadEndEvent();
        }
        _ = SysNotifyMgr.Instance;
        Enter<SelectRoleStage>();
        ServerTipDetails.ShowMarquee("first", null, 0);
        play.Run(2);
        Assert.False(WindowCenter.Instance.IsOpen<MarqueeWin>());
        Enter<DungeonStage>();
        Assert.True(play.WaitUntil(() => WindowCenter.Instance.IsOpen<MarqueeWin>(), 1));
        Assert.True(play.WaitUntil(() => !WindowCenter.Instance.IsOpen<MarqueeWin>(), 30));
        Enter<LoginStage>();
        ServerTipDetails.ShowMarquee("second", null, 0);
        Enter<LoginStage>();
        Assert.Null(ServerTipDetails.RequireMarquee());
    });

    [Fact]
    public void A_new_hint_replaces_the_last_one() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        ServerTipDetails.DisplayNormalTip("first");
        ServerTipDetails.DisplayNormalTip("second");
        ServerTipDetails.ShowServerTip("news 1", null, 0);
        ServerTipDetails.ShowServerTip("news 2", null, 0);
        play.Wait(0.5);
        Assert.Null(UITestDriver.Find("first"));
        Assert.NotNull(UITestDriver.Find("second"));
        Assert.NotNull(UITestDriver.Find("news 1"));
        play.Wait(2.4);
        Assert.Null(UITestDriver.Find("second"));
        Assert.NotNull(UITestDriver.Find("news 2"));
    });
}
