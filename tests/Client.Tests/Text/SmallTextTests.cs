using Vexal.UI;

namespace Client.Tests.Text;

public class SmallTextTests
{
    [Fact]
    public void Language_keys_become_texts() => Fresh.Run(static () =>
    {
        var texts = new List<string>();
        LogBook.AddListener((message, _, _) => texts.Add(message));
        Assert.Equal("", Language.Get("Mail101"));
        Assert.Equal(["LanguageConfig 还未完成初始化。", "缺少语言表配置,id: Mail101"], texts);
        LanguageConfig.Init(true);
        PriorLanguageConfig.Init(true);
        InitialFunctionConfig.Init(true);
        Assert.Equal(("7 B", "Notice", "{0} and {2}"), (Language.Get("FileSize", 7), Language.Get("Mail101", 1), FillText("{0} and {2}")));
        Assert.NotEqual("", Language.GetFromLocal(7, "3.5"));
        Assert.Equal("en", Language.Id);
        Language.Id = "jt";
        Assert.Equal("jt", Language.Id);
        Language.Id = "";
        DeviceFacts.Language = "zh-CN";
        Language.InitDefaultLanguage();
        Assert.Equal("en", Language.Id);
    });

    /// <summary>The text of a row that expects more arguments than it gets.</summary>
    static string FillText(string content)
    {
        LanguageConfig.Get("Mail101")!.content = content;
        return Language.Get("Mail101", 1, 2);
    }

    [Fact]
    public void Broadcasts_are_repeated_in_their_time() => Fresh.Run(static () =>
    {
        var play = new UITestDriver { FrameLength = 1 };
        StageLoad.Instance.currentStage = new TreeObject("Stage").Add<DungeonStage>();
        TimeUtility.OnRefreshServerTime(Clock(10, 47));
        var broadcasts = GMNotify.Instance;
        uint At(int hour, int minute) => (uint)(new DateTime(2026, 1, 5, hour, minute, 0) - TimeUtility.GetTime(0)).TotalSeconds;
        int CountMessages() => ChatCtrl.Inst.GetChatInfo(ChatInfoType.System)?.Count ?? 0;
        broadcasts.Notify(new HA001_tagBroadCastInfo { StartTime = At(9, 0), EndTime = At(23, 0), Msg = "replaced" });
        broadcasts.Notify(new HA001_tagBroadCastInfo { StartTime = At(10, 0), EndTime = At(11, 10), Interval = 30, Msg = "The \\gates close.\0",
            IsDelOthers = 1 });
        broadcasts.Notify(new HA001_tagBroadCastInfo { StartTime = At(10, 40), EndTime = At(23, 0), Interval = 0, Msg = "once" });
        play.Wait(5);
        Assert.Equal(0, CountMessages());
        broadcasts.OnPlayerLoginOk();
        play.Wait(60);
        Assert.Equal("The gates close. once", string.Join(' ', ChatCtrl.Inst.GetChatInfo(ChatInfoType.System)!.Select(line => line.content)));
        play.Wait(60 * 15);
        Assert.Equal(3, CountMessages());
        play.Wait(60 * 60);
        Assert.Equal(3, CountMessages());
    });

    static HA004_tagServerDateTime Clock(int hour, int minute) => new() { Year = 2026, Month = 1, Day = 5, Hour = (byte)hour, Minute = (byte)minute };

    [Fact]
    public void Chat_texts_are_checked_without_their_markup()
    {
        var line = "<color=#ff0000>wolf</color> #~joy run<i>";
        var (plain, cuts) = LanguageVerify.RemoveMarkup(line);
        Assert.Equal(("wolf  run", line), (plain, LanguageVerify.RestoreMarkup(plain, cuts)));
        Assert.Equal("<color=#ff0000>****</color> #~joy run<i>", LanguageVerify.RestoreMarkup("****  run", cuts));
        Assert.Null(LanguageVerify.RestoreMarkup("x", cuts));
    }

    [Fact]
    public void Loading_tips_change_in_turn() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        var play = new UITestDriver();
        var text = new TreeObject("Tip").Add<Label>();
        text.Owner.Add<RandomTip>(tip => (tip.m_LanguageKeys, tip.m_Content) = (["Days", "Hour", "Minute"], text));
        var told = text.Text;
        for (int i = 0; i < 3; i++) told += play.Wait(2.05).Host is not null ? " " + text.Text : "";
        Assert.Equal("h min days h", told);
    });
}
