using Vexal.UI;

namespace Client.Tests.UI;

public class HelperTests
{
    // Units are either thousands (k, M, B) or powers of ten in steps of 10⁴, depending on whether the texts name them.
    [Fact]
    public void Large_numbers_keep_three_digits() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        var cases = new (double Number, string InThousands, string InTenThousands)[]
        {
            (9999, "9999", "9999"), (0.125, "0.12", "0.12"), (10000, "10k", "1×10⁴"), (22940, "22.9k", "2.29×10⁴"), (123456, "123k", "12.3×10⁴"),
            (999999, "1M", "100×10⁴"), (99999999, "100M", "1×10⁸"), (336878227, "337M", "3.37×10⁸"), (1000000000, "1B", "10×10⁸"),
        };
        Assert.Equal(cases.Select(static one => one.InThousands), cases.Select(static one => UIHelper.ReplaceLargeNum(one.Number)));
        Assert.Equal(["999949", "1M"], [UIHelper.ReplaceXianYuanCoinsNum(999949), UIHelper.ReplaceXianYuanCoinsNum(999951)]);
        LanguageConfig.Get(UIHelper.ThousandUnitsKey)!.content = "";
        Assert.Equal(cases.Select(static one => one.InTenThousands), cases.Select(static one => UIHelper.ReplaceLargeNum(one.Number)));
    });

    [Theory]
    [InlineData("一二三四五", 0)] [InlineData("一二三四五六", 1)] [InlineData("ab", 2)] [InlineData("一abcde", 0)] [InlineData("一abcdef", 1)]
    [InlineData("abcdefgh", 0)] [InlineData("abcdefghi", 1)] [InlineData("一", 2)]
    public void Names_must_have_a_valid_length(string name, int error)
    {
        Assert.Equal(error == 0, UIHelper.SatisfyNameLength(name, out int told));
        Assert.Equal(error, told);
    }

    [Theory]
    [InlineData("a_b", true)] [InlineData("a b", true)] [InlineData("（a）", true)] [InlineData("ab9", false)] [InlineData("名字", false)]
    public void Special_characters_are_found(string text, bool special) => Assert.Equal(special, UIHelper.HasSpecialCharac(text));

    [Fact]
    public void Colouring_a_text_twice_leaves_one_tag()
    {
        Assert.Equal("<color=#ff0303>x</color>", UIHelper.AppendColor(TextColType.Red, UIHelper.AppendColor(TextColType.Green, "x"), true));
        Assert.Equal("x", UIHelper.AppendColor(TextColType.NavyYellow, "<color=#109d06>x</color>"));
    }

    [Fact]
    public void A_red_point_is_passed_on_to_its_parents() => Fresh.Run(static () =>
    {
        Redpoint top = new(1), middle = new(1, 101), redpoint = new(101, 10101), two = new(101, 10102);
        var told = new List<int>();
        RedpointCenter.Instance.redpointValueChangeEvent += told.Add;
        redpoint.state = RedPointState.Simple;
        Assert.Equal([10101, 101, 1], told);
        two.state = RedPointState.Quantity;
        Assert.Equal(RedPointState.Quantity, top.state);
        two.state = RedPointState.None;
        Assert.Equal(RedPointState.Simple, middle.state);
        redpoint.state = RedPointState.Full;
        two.state = RedPointState.GetReward;
        Assert.Equal(RedPointState.Full, top.state);
    });

    [Fact]
    public void A_new_question_calls_its_own_answer() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        string text = "";
        ConfirmCancel.ShowPopConfirm("T", "first", (bool ok) => text += "first" + ok);
        play.Run(3);
        ConfirmCancel.ShowPopConfirm("T", "second", (bool ok) => text += "second" + ok);
        play.Run(3);
        Assert.NotNull(ScreenProbe.Find("second"));
        play.Click("popConfirmBtn").Run(2);
        Assert.Equal("secondTrue", text);
        Assert.False(WindowCenter.Instance.IsOpen<PopConfirmWin>());
    });

    [Fact]
    public void A_question_without_own_button_texts_has_the_usual_ones() => Fresh.Run(static () =>
    {
        if (!LanguageConfig.inited) LanguageConfig.Init(true);
        var play = new UITestDriver();
        ConfirmCancel.ShowPopConfirm("T", "first", "Restart", "Later", null);
        play.Run(6);
        play.Click("popConfirmBtn").Run(2);
        ConfirmCancel.ShowPopConfirm("T", "second", static (bool _) => { });
        play.Run(3);
        Assert.NotNull(ScreenProbe.Find("second"));
        Assert.Null(ScreenProbe.Find("Restart"));
        Assert.NotNull(ScreenProbe.Find(Language.Get("PopConfirmWin_OK")));
    });

    /// <summary>A question may cost something. Enter only closes the message above it.</summary>
    [Fact]
    public void Enter_closes_a_message_but_answers_no_question() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        foreach (double closingSeconds in (double[])[0, 1])
        {
            string text = "";
            ConfirmCancel.ShowPopConfirm("T", "Go?", (bool ok) => text += " question");
            play.Run(3);
            ConfirmCancel.ShowRealmPopConfirm("T", "message", "OK", () => text += "message");
            // The player can't have read the message yet.
            play.Wait(0.5).Key(Key.Enter).Run(3);
            Assert.Equal("", text);
            play.Wait(0.5);
            InputFeed.KeyDown(Key.Enter);
            play.Run();
            InputFeed.KeyUp(Key.Enter);
            // A second press at once wasn't meant for the question behind the message, and neither was one while the message was still visible.
            play.Host.Clock.Move(closingSeconds);
            play.Key(Key.Enter).Run(3);
            Assert.Equal("message", text);
            play.Wait(0.4).Key(Key.Enter).Run(3);
            Assert.Equal("message", text);
            WindowCenter.Instance.Close<PopConfirmWin>();
        }
    });

    [Fact]
    public void An_answer_may_open_the_next_question() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        string text = "";
        ConfirmCancel.ToggleConfirmCancel("T", "first", "again", (ok, _) =>
        {
            text += "first" + ok;
            ConfirmCancel.ToggleConfirmCancel("T", "second", "again", (sure, _) => text += "second" + sure);
        });
        play.Run(6);
        play.Click("m_ConfirmBtn").Run(6);
        Assert.NotNull(ScreenProbe.Find("second"));
        play.Click("m_CancelBtn").Run(3);
        Assert.Equal("firstTruesecondFalse", text);
        Assert.False(WindowCenter.Instance.IsOpen<ToggleConfirmWin>());
    });

    // Otherwise the second click would answer a question that the player hasn't read.
    [Fact]
    public void A_double_click_answers_no_question_that_it_has_opened() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        string text = "";
        ConfirmCancel.ShowPopConfirm("T", "first", (bool ok) =>
        {
            text += "first";
            ConfirmCancel.ShowPopConfirm("T", "second", (bool sure) => text += "second");
        });
        play.Run(6);
        var button = UITestDriver.GetClickPoint("popConfirmBtn");
        play.Click(button).Run(3).Click(button).Run(3);
        Assert.Equal("first", text);
        play.Wait(0.3).Click(button);
        Assert.Equal("firstsecond", text);
    });

    [Fact]
    public void A_rule_without_texts_shows_an_empty_window() => Fresh.Run(static () =>
    {
        if (!LanguageConfig.inited) LanguageConfig.Init(true);
        var play = new UITestDriver();
        HowToPlayModel.Instance.ruleId = -1;
        WindowCenter.Instance.Open<HowToPlayWin>(forceSync: true);
        play.Run(3);
        var texts = WindowCenter.Instance.Get<HowToPlayWin>()!.Owner.FindAllBelow<Label>().Where(static one => one.Text != "")
            .Select(static one => one.Text);
        Assert.Equal(["OK"], texts);
    });

    // The window closes at a click beside its text, so the second click would close it.
    [Fact]
    public void A_double_click_opens_a_window_that_stays() => Fresh.Run(static () =>
    {
        if (!LanguageConfig.inited) LanguageConfig.Init(true);
        var (play, corner) = (new UITestDriver(), new Vector2(20, 20));
        play.Run().Click(corner);
        WindowCenter.Instance.Open<FuncRuleWin>(forceSync: true);
        play.Run(3).Click(corner).Run(3);
        Assert.True(WindowCenter.Instance.IsOpen<FuncRuleWin>());
        play.Wait(0.3).Click(corner).Run(3);
        Assert.False(WindowCenter.Instance.IsOpen<FuncRuleWin>());
    });
}
