using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class KeyboardTests
{
    [Theory]
    [InlineData(5, 300, true, "2 3 9 1 0", "2 23 239 300", "300")]
    [InlineData(5, 300, false, "2", "5", "5")]
    [InlineData(50, 300, true, "1 2 3", "1 12 123", "123")]
    [InlineData(50, 300, true, "1 0", "1 10", "50")]
    [InlineData(0, 300, true, "4 2 9 4 9 6 7 3 9 6", "4 42 300", "300")]
    [InlineData(0, 0, true, "4 2 9 4 9 6 7 2 9 5 1", "4 42 429 4294 42949 429496 4294967 42949672 429496729 4294967295", "4294967295")]
    public void Typed_numbers_stay_within_their_limits(uint min, uint max, bool free, string keys, string seen, string taken)
    {
        _ = new HeadlessHost();
        var pad = Shown.Now<NumKeyBoard>($"<node><NumberPad min=\"{min}\" max=\"{max}\" displayOutValue=\"{free}\"/></node>");
        var texts = new List<string>();
        pad.onValueChange.Add(() => texts.Add(pad.Value));
        foreach (var key in keys.Split(' ')) pad.OnClickNum(uint.Parse(key));
        Assert.Equal(seen, string.Join(' ', texts));
        pad.OnOkBtn();
        Assert.Equal(taken, pad.Value);
        pad.Owner.DestroyNow();
    }

    [Fact]
    public void A_number_pad_works_by_mouse_and_keyboard() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var pad = Shown.Now<NumKeyBoard>("<node><NumberPad type=\"Password\" numLimit=\"4\" deActiveConfirm=\"true\"/></node>");
        string text = "";
        pad.onConfirm.Add(ok => text += ok);
        play.Run(2).Click("7").Click("0").Key(Key.N3).Key(Key.N5).Click("1").Key(Key.Backspace);
        Assert.Equal("703", pad.Value);
        Assert.Throws<FormatException>(() => pad.Value = "7a");
        // On a slow computer several keys can be pressed in one frame.
        foreach (var key in (Key[])[Key.Backspace, Key.N5, Key.Backspace, Key.Backspace, Key.N4, Key.N4, Key.N3])
        {
            InputFeed.KeyDown(key);
            InputFeed.KeyUp(key);
        }
        play.Run(2);
        Assert.Equal("7443", pad.Value);
        play.Key(Key.Enter);
        Assert.Equal(("True", false), (text, pad.Owner.Active));
        pad.Owner.Active = true;
        play.Run().Click(new Vector2(5, 5));
        Assert.Equal(("TrueTrue", false), (text, pad.Owner.Active));
    });

    /// <summary>Otherwise the player would buy as many as he has typed for the item before.</summary>
    [Fact]
    public void A_number_pad_forgets_what_was_typed_the_last_time() => Fresh.Run(static () =>
    {
        const int Draught = 3003;
        using var player = Player.AtHome(60, prepare: static _ => ModelCenter.Instance.Init());
        foreach (var (window, field, number) in ((string, string, string)[])
        [
            (nameof(ItemTipWin), "m_SetBuyCount", "m_Count"), (nameof(AutoTrainTipsWin), "_DotText1Btn", "NextToLvText"),
            (nameof(AutoHammerWin), "m_OpenNumkeyboard", "m_TargetLevel"),
        ])
        {
            string?[] shown = new string?[2];
            for (int opening = 0; opening < 2; opening++)
            {
                if (window == nameof(ItemTipWin)) ItemTipUtility.ShowGood(Draught, Draught); else WindowCenter.Instance.Open(window);
                Assert.True(player.Sees(() => UITestDriver.CanClick(field), 3), window);
                player.Play.Click(field);
                if (opening == 0) player.Play.Key(Key.N7);
                player.Play.Click("Ok");
                shown[opening] = UITestDriver.Find(number)?.Get<Label>()?.Text;
                WindowCenter.Instance.CloseImmediately(window);
            }
            Assert.Contains("7", shown[0]);
            Assert.DoesNotContain("7", shown[1]);
        }
    });

    /// <summary>Otherwise the window would show the typed level beside the price of the old one.</summary>
    [Fact]
    public void A_click_between_two_number_keys_does_nothing() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60, prepare: static _ => ModelCenter.Instance.Init());
        WindowCenter.Instance.Open<AutoTrainTipsWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("_DotText1Btn"), 3));
        player.Play.Click("_DotText1Btn").Key(Key.N7);
        player.Play.Click((UITestDriver.GetClickPoint("Key1") + UITestDriver.GetClickPoint("Key2")) / 2);
        Assert.True(UITestDriver.CanClick("Ok"));
    });

    /// <summary>The press on the button also ends the typing. That raises a level that is too low, and with it the price.</summary>
    [Fact]
    public void A_typed_level_that_is_too_low_is_not_paid_at_once() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(60, prepare: static _ => ModelCenter.Instance.Init());
        player.World.RunAndWait(() => player.World.Get<PracticeWorld.Features.Wallet>().Add(player.World.Heroes.First(), Money.Diamonds, 10000));
        WindowCenter.Instance.Open<AutoHammerWin>();
        Assert.True(player.Sees(static () => UITestDriver.CanClick("m_OpenNumkeyboard"), 3));
        player.Play.Click("m_OpenNumkeyboard").Key(Key.N0).Click("m_Confirm").Wait(0.6);
        Assert.True(UITestDriver.CanClick("m_Confirm"));
        player.Play.Click("m_Confirm").Wait(0.6);
        Assert.False(UITestDriver.CanClick("m_Confirm"));
    });

    [Fact]
    public void A_password_is_neither_shown_nor_kept() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        string text = "";
        PwdKeyboardWin.OnPwdWinClose += confirmed => text += PwdKeyboard.Instance.pwd + confirmed;
        WindowCenter.Instance.Open<PwdKeyboardWin>(true);
        play.Run(3);
        foreach (var key in "1234567") play.Click(key.ToString());
        Assert.NotNull(ScreenProbe.Find("●●●●●●"));
        play.Click("okBtn").Run(2);
        Assert.Equal(("123456True", ""), (text, PwdKeyboard.Instance.pwd));
        WindowCenter.Instance.Open<PwdKeyboardWin>(true);
        play.Run(3);
        Assert.Null(ScreenProbe.Find("●"));
    });

    [Theory]
    [InlineData('a', true)] [InlineData('字', true)] [InlineData('7', true)] [InlineData('!', true)] [InlineData(' ', true)]
    [InlineData('±', false)] [InlineData('①', false)] [InlineData('\uD83D', false)] [InlineData('★', false)] [InlineData('\n', false)]
    public void Special_characters_cannot_be_typed(char typed, bool taken) =>
        Assert.Equal(taken ? typed : '\0', new InputSpecialWordLimit().OnValidateInput("", 0, typed));
}
