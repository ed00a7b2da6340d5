using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class MotionTests
{
    [Fact]
    public void A_text_appears_character_by_character() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var text = Shown.Now<TypeWriterEffect>("""
            <node><text text="IIII" textsize="40" size="200 50" colour="#ffffff"><TypeWriterEffect speed="0.5" interval="1"/></text><text name="Other" text="I" at="0 100"/></node>
            """);
        play.Run(3);
        Assert.Equal(0, Lit());
        play.Wait(1.1);
        float half = Lit();
        play.Wait(1.1);
        Assert.Equal((1, 2), (text.progress, MathF.Round(Lit() / half)));
        Assert.Same(Material.Default, text.At.Parent!.Owner.Find("Other")!.Get<Label>()!.Material);

        float Lit()
        {
            using var look = play.Host.DrawInterface();
            var middle = ScreenSpace.FromPlane(default);
            float sum = 0;
            for (int x = -100; x < 100; x++) for (int y = -25; y < 25; y++) sum += look[(int)middle.X + x, (int)middle.Y + y].R;
            return sum;
        }
    });

    [Fact]
    public void A_movement_restarted_by_its_own_end_continues() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var thing = new TreeObject("Thing");
        string told = "";
        SmoothMove.MoveTo(thing, new(3, 0, 0), .1f, false, () => { told += "a"; SmoothMove.MoveTo(thing, default, .1f, false, () => told += "b"); });
        play.Wait(3);
        Assert.Equal(("ab", 0f, null), (told, thing.At.Position.X, thing.Get<SmoothMove>()));

        var number = Shown.Now<RollNumber>("<node><text><RollNumber/></text></node>");
        number.Perform(0, 10, .5f, () => { told += number.text!.Text; number.Perform(10, 4, .2f, () => told += number.text!.Text); });
        play.Wait(1);
        Assert.Equal("ab104", told);

        var tween = thing.Add<PositionTween>(one => (one.curve, one.duration, one.to) = (new TweenCurve(), .1f, new(5, 0, 0)));
        tween.Play(() => { told += "c"; tween.Play(true, () => told += "d"); });
        play.Wait(1);
        Assert.Equal("ab104cd", told);
    });

    [Theory]
    [InlineData(357, 7, 0)] [InlineData(3, -7, 359)] [InlineData(90, 7, 97)]
    public void A_circular_movement_advances_in_whole_degrees(int at, int speed, int next)
    {
        var path = new TreeObject("P") { Active = false }.Add<CirclePathController>();
        (path.degree, path.speed, path.radius) = (at, speed, 2);
        path.TestInvoke();
        Assert.Equal(next, path.degree);
        Assert.Equal(2, path.At.Position.Length(), .001f);
        path.Owner.DestroyNow();
    }

    [Fact]
    public void Swinging_and_sliding_elements_stay_in_their_range() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var swing = Shown.Now<PingPongMove>("<node><node at=\"10 0\"><PingPongMove amplitue=\"4 0.001 0\" speed=\"8\"/></node></node>");
        foreach (int days in (int[])[0, 3, 30])
        {
            World.TestClient.SetGameTime(days);
            play.Run();
            float low = 99, high = -99, longestStep = 0;
            for (int i = 0; i < 90; i++)
            {
                float before = swing.At.LocalPosition.X;
                play.Run();
                float now = swing.At.LocalPosition.X;
                (low, high, longestStep) = (MathF.Min(low, now), MathF.Max(high, now), MathF.Max(longestStep, MathF.Abs(now - before)));
            }
            Assert.Equal((8f, 12f, 0f), (MathF.Round(low), MathF.Round(high), swing.At.LocalPosition.Y));
            Assert.Equal(8 / 60f, longestStep, .001f);
        }
        var slide = Shown.Now<UILinerMove>("<node><node><UILinerMove duration=\"1\" from=\"0 0\" to=\"50 0\"/></node></node>");
        slide.Begin();
        play.Wait(.5);
        Assert.Equal(25, slide.rectTransform.Anchored.X, 1f);
        slide.Owner.Active = false;
        Assert.Equal(50, slide.rectTransform.Anchored.X);
    });

    // Without a curve in its layout an animation doesn't run, and what should disappear after it stays.
    [Fact]
    public void Notices_that_end_with_an_animation_disappear() => Fresh.Run(static () =>
    {
        using var stage = new WindowStage();
        WindowCenter.Instance.Open<UserHelpWin>();
        Assert.True(stage.Player.Sees(static () => WindowCenter.Instance.IsOpen<UserHelpWin>()));
        stage.Player.Play.Wait(1);
        var tip = WindowCenter.Instance.Get(nameof(UserHelpWin))!.Owner.FindAllBelow<UserHelpContactCopySucceedTip>(true).Single();
        tip.Display("Copied");
        Assert.True(tip.Owner.IsActiveInTree);
        Assert.True(stage.Player.Sees(() => !tip.Owner.Active, 3));
        stage.Close(nameof(UserHelpWin));
        Assert.Null(stage.Show(nameof(MysteriousMissionWin)));
        Assert.True(stage.Player.Sees(static () => !WindowCenter.Instance.IsOpen<MysteriousMissionWin>(), 20));
    });
}
