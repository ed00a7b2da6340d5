namespace Groundwork.Tests;

public class MotionTests
{
    [Fact]
    public void Damped_values_and_angles_approach_their_target()
    {
        float speed = 0, value = 0;
        var steps = new List<float>();
        for (int i = 0; i < 10; i++) steps.Add(value = Smoothing.Damp(value, 1, ref speed, .2f, 1 / 60f));
        Assert.Equal(.01221, steps[0], 5);
        Assert.Equal(.04418, steps[1], 5);
        Assert.Equal(.49517, steps[9], 5);
        speed = 0;
        Assert.InRange(Smoothing.DampAngle(350, 10, ref speed, .2f, 1 / 60f), 350.1f, 351);
        Assert.Equal(1, Smoothing.Repeat(-2, 3));
        Assert.Equal(1, Smoothing.PingPong(5, 3));
    }

    [Theory]
    [InlineData("ease", "0.15625 0.5 0.84375 1")]
    [InlineData("0 0 0 2, 1 1 2 0", "0.34375 0.5 0.65625 1")]
    [InlineData("0.5 3", "3 3 3 3")]
    public void Curves_pass_through_their_keys(string text, string values)
    {
        var curve = Curve.Parse(text);
        Assert.Equal(values, string.Join(' ', new[] { .25f, .5f, .75f, 1.2f }.Select(time => Numbers.Text(curve.ValueAt(time)))));
    }

    [Fact]
    public void Animations_end_exactly_and_the_newest_replaces_others() => Fresh.Run(static () =>
    {
        var at = new TreeObject("A").At;
        var texts = new List<string>();
        var old = PropertyAnimation.Move(at, new(9, 0, 0), 1).OnCompleted(() => texts.Add("old"));
        FrameLoop.Run(.25);
        Assert.Equal(9 * .4375f, at.LocalPosition.X, 4);
        at.LocalPosition = default;
        var flow = PropertyAnimation.Move(at, new(4, 0, 0), .3f).OnCompleted(() => texts.Add($"end {at.LocalPosition.X}"));
        PropertyAnimation.Rotate(at, new(0, 0, -450), .3f);
        for (int i = 0; i < 5; i++) FrameLoop.Run(.25);
        Assert.False(old.Running);
        Assert.Equal(["end 4"], texts);
        Assert.Equal(270, at.LocalAngles.Z, 2);

        flow.Restart();
        Assert.Equal(0, at.LocalPosition.X);
        flow.Finish();
        flow.Restart().Cancel();
        FrameLoop.Run(.3);
        Assert.Equal(["end 4", "end 4"], texts);

        flow.Restart();
        at.Owner.DestroyNow();
        FrameLoop.Run(.3);
        Assert.Equal(2, texts.Count);
    });

    [Fact]
    public void Chained_animations_keep_their_time() => Fresh.Run(static () =>
    {
        var at = new TreeObject("A").At;
        var texts = new List<string>();
        var chain = new AnimationSequence().Then(PropertyAnimation.Move(at, new(1, 0, 0), .2f)).Wait(.1f).Do(() => texts.Add("half"))
            .Then(PropertyAnimation.Move(at, new(3, 0, 0), .2f).WithEasing(Curve.Line));
        chain.OnCompleted(() => texts.Add("end"));
        FrameLoop.Run(.25);
        Assert.Equal((1, 0), (at.LocalPosition.X, texts.Count));
        FrameLoop.Run(.15);
        Assert.Equal(2, at.LocalPosition.X, 4);
        chain.Restart();
        Assert.Equal(0, at.LocalPosition.X);
        for (int i = 0; i < 6; i++) FrameLoop.Run(.1);
        Assert.Equal(3, at.LocalPosition.X);
        Assert.Equal(["half", "half", "end"], texts);
    });
}
