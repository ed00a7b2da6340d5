namespace Groundwork.Tests;

public class TreeTests
{
    sealed class Diary : Component
    {
        public static readonly Notes Lines = [];
        public bool DisablesItself;
        protected internal override void OnCreated() { Lines.Add("Created"); if (DisablesItself) Enabled = false; }
        protected internal override void OnEnabled() => Lines.Add("Enabled");
        protected internal override void OnFirstFrame() => Lines.Add("FirstFrame");
        protected internal override void OnStep() => Lines.Add("Step");
        protected internal override void OnLateStep() => Lines.Add("LateStep");
        protected internal override void OnDisabled() => Lines.Add("Disabled");
        protected internal override void OnDestroyed() => Lines.Add("Destroyed");
        public static string TakeLines() => Lines.Read();
    }

    static void Frame(double length = 0.02) => FrameLoop.Run(length);

    [Fact]
    public void Hooks_follow_the_life_of_an_object() => Fresh.Run(static () =>
    {
        var template = TreeObject.CreateTemplate("T");
        template.Add<Diary>();
        template.Active = false;
        var copy = template.Copy();
        Assert.Equal("", Diary.TakeLines());
        copy.Active = true;
        Assert.Equal("Created Enabled", Diary.TakeLines());
        Frame();
        Assert.Equal("FirstFrame Step LateStep", Diary.TakeLines());
        copy.Get<Diary>()!.Enabled = false;
        Frame();
        Assert.Equal("Disabled", Diary.TakeLines());
        copy.Destroy();
        Assert.False(copy == null);
        Frame();
        Assert.True(copy == null);
        Assert.Equal("Destroyed", Diary.TakeLines());
    });

    sealed class Lends : Component
    {
        public bool WhenDestroyed;
        public TreeObject Light = null!, NewParent = null!;
        protected internal override void OnDisabled() { if (!WhenDestroyed) Light.At.SetParent(NewParent.At, false); }
        protected internal override void OnDestroyed() => Light.At.SetParent(NewParent.At, false);
    }

    /// <summary>For example, a gate lends a light from a pool and returns it when it is removed with its map. The light must survive.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_object_moved_out_by_a_hook_survives_its_old_parent(bool late)
    {
        var (gate, home) = (new TreeObject("Gate"), new TreeObject("Home"));
        var light = new TreeObject("Light", gate.At);
        light.Add<Diary>();
        gate.Add<Lends>(one => (one.WhenDestroyed, one.Light, one.NewParent) = (late, light, home));
        gate.DestroyNow();
        Assert.True(gate == null && light != null && light.IsActiveInTree && light.Get<Diary>() is { IsDestroyed: false });
        Frame();
        Diary.TakeLines();
        Frame();
        Assert.Equal("Step LateStep", Diary.TakeLines());
        home.DestroyNow();
        Assert.True(light == null);
    }

    [Fact]
    public void A_component_that_disables_itself_gets_no_updates() => Fresh.Run(static () =>
    {
        var diary = new TreeObject("A").Add<Diary>(one => one.DisablesItself = true);
        Frame();
        Assert.Equal("Created", Diary.TakeLines());
        diary.Enabled = true;
        Frame();
        Frame();
        Assert.Equal("Enabled FirstFrame Step LateStep Step LateStep", Diary.TakeLines());
    });

    [Fact]
    public void Boxes_follow_their_parents_at_once()
    {
        var above = new TreeObject("Above").Add<UIRect>();
        above.SizeDelta = new(400, 300);
        var below = new TreeObject("Below", above.At).Add<UIRect>();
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
    public void Angles_are_converted_to_rotations_and_back(float x, float y, float z)
    {
        var back = Angle.FromRotation(Angle.ToRotation(new(x, y, z)));
        Assert.True(Vector3.Distance(new(x, y, z), back) < .01f, back.ToString());
        Assert.True(Vector3.Distance(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, Angle.ToRotation(new(0, 90, 0)))) < .0001f);
    }
}
