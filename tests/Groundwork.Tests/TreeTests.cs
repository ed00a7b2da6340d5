namespace Groundwork.Tests;

public class TreeTests
{
    sealed class Diary : Component
    {
        public static readonly Notes Lines = [];
        public bool OffAtOnce;
        protected internal override void OnCreated() { Lines.Add("Created"); if (OffAtOnce) Enabled = false; }
        protected internal override void OnEnabled() => Lines.Add("Enabled");
        protected internal override void OnFirstFrame() => Lines.Add("FirstFrame");
        protected internal override void OnStep() => Lines.Add("Step");
        protected internal override void OnLateStep() => Lines.Add("LateStep");
        protected internal override void OnDisabled() => Lines.Add("Disabled");
        protected internal override void OnDestroyed() => Lines.Add("Destroyed");
        public static string Told() => Lines.Read();
    }

    static void Frame(double length = 0.02) => FrameLoop.Run(length);

    [Fact]
    public void HooksFollowTheObjectsLife() => Fresh.Run(static () =>
    {
        var template = TreeObject.Template("T");
        template.Add<Diary>();
        template.Active = false;
        var copy = template.Copy();
        Assert.Equal("", Diary.Told());
        copy.Active = true;
        Assert.Equal("Created Enabled", Diary.Told());
        Frame();
        Assert.Equal("FirstFrame Step LateStep", Diary.Told());
        copy.Get<Diary>()!.Enabled = false;
        Frame();
        Assert.Equal("Disabled", Diary.Told());
        copy.Destroy();
        Assert.False(copy == null);
        Frame();
        Assert.True(copy == null);
        Assert.Equal("Destroyed", Diary.Told());
    });

    sealed class Lends : Component
    {
        public bool Late;
        public TreeObject Thing = null!, Home = null!;
        protected internal override void OnDisabled() { if (!Late) Thing.At.SetParent(Home.At, false); }
        protected internal override void OnDestroyed() => Thing.At.SetParent(Home.At, false);
    }

    /// <summary>When a gate is removed with its map, its hook returns the light to the pool. The light must survive.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatAHookSavesFromADyingObjectLives(bool late)
    {
        var (gate, home) = (new TreeObject("Gate"), new TreeObject("Home"));
        var light = new TreeObject("Light", gate.At);
        light.Add<Diary>();
        gate.Add<Lends>(one => (one.Late, one.Thing, one.Home) = (late, light, home));
        gate.DestroyNow();
        Assert.True(gate == null && light != null && light.IsActiveInTree && light.Get<Diary>() is { IsDestroyed: false });
        Frame();
        Diary.Told();
        Frame();
        Assert.Equal("Step LateStep", Diary.Told());
        home.DestroyNow();
        Assert.True(light == null);
    }

    [Fact]
    public void ComponentThatSwitchesItselfOffGetsNoSteps() => Fresh.Run(static () =>
    {
        var diary = new TreeObject("A").Add<Diary>(one => one.OffAtOnce = true);
        Frame();
        Assert.Equal("Created", Diary.Told());
        diary.Enabled = true;
        Frame();
        Frame();
        Assert.Equal("Enabled FirstFrame Step LateStep Step LateStep", Diary.Told());
    });

    [Fact]
    public void BoxesFollowTheirParentsAtOnce()
    {
        var above = new TreeObject("Above").Add<Box>();
        above.SizeDelta = new(400, 300);
        var below = new TreeObject("Below", above.At).Add<Box>();
        below.Stretch(10, 20, 30, 40);
        Assert.Equal(new Vector2(360, 240), below.Size);
        above.Width = 500;
        Assert.Equal(460, below.Width);
        Assert.Equal(new Vector3(-10, -10, 0), below.At.Position);
        below.OffsetMin = new(0, 20);
        Assert.Equal(470, below.Width);
        above.Owner.DestroyNow();
    }

    [Theory]
    [InlineData(0, 90, 0)] [InlineData(30, 350, 10)] [InlineData(0, 200, 0)] [InlineData(300, 45, 90)]
    public void AnglesReadBack(float x, float y, float z)
    {
        var back = Angle.FromRotation(Angle.ToRotation(new(x, y, z)));
        Assert.True(Vector3.Distance(new(x, y, z), back) < .01f, back.ToString());
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Angle.ToRotation(new(0, 90, 0)))) < .0001f);
    }
}
