namespace Groundwork.Tests;

public class PhysicsTests
{
    static readonly int ground = RenderLayers.Mask("Ground");

    static T Stand<T>(Vector3 at, string layer) where T : Component
    {
        var one = new TreeObject(typeof(T).Name) { Layer = RenderLayers.GetIndex(layer) };
        one.At.Position = at;
        return one.Add<T>();
    }

    static float? Down(float x, float z, int mask = -1) => RayQuery.Cast(new(x, 150, z), -Vector3.UnitY, 200, mask, out var hit) ? hit.Point.Y : null;

    [Fact]
    public void A_ray_hits_the_nearest_solid_of_its_layers() => Fresh.Run(static () =>
    {
        var land = Stand<MeshCollider>(default, "Ground");
        land.Set([new(0, 0, 0), new(0, 0, 10), new(10, 0, 10), new(10, 0, 0)], [0, 1, 2, 0, 2, 3]);
        var box = Stand<BoxCollider>(new(5, 1, 5), "Wall");
        (box.At.Scale, box.At.Angles) = (new(4, 2, 1), new(0, 90, 0));
        var post = Stand<CapsuleCollider>(new(2, 0, 2), "Monster");
        (post.Centre, post.Radius, post.Height) = (new(0, .6f, 0), .4f, 1.2f);

        Assert.Null(Down(-1, 5));
        Assert.Equal(0, Down(9, 5));
        Assert.Equal(2, Down(5, 6.5f));
        Assert.Equal(0, Down(6.5f, 5));
        Assert.Equal(0, Down(5, 6.5f, ground));
        Assert.Equal(1.2, Down(2, 2)!.Value, 4);
        Assert.True(RayQuery.Cast(new(2, .5f, -5), Vector3.UnitZ, 50, -1, out var hit));
        Assert.Equal((post.Owner, 1.6), (hit.Target, Math.Round(hit.Point.Z, 4)));
        Assert.False(RayQuery.Cast(new(2, .5f, -5), Vector3.UnitZ, 6, -1, out _));
        post.At.Position = new(8, 0, 2);
        Assert.Equal(0, Down(2, 2));
        box.Owner.Active = false;
        Assert.Equal(0, Down(5, 6.5f));
    });

    [Fact]
    public void Large_terrains_have_no_holes() => Fresh.Run(static () =>
    {
        const int side = 100;
        static float Height(float x, float z) => MathF.Sin(x * .3f) * 2 + MathF.Cos(z * .2f) * 3;
        var corners = new Vector3[(side + 1) * (side + 1)];
        for (int i = 0; i < corners.Length; i++) corners[i] = new(i % (side + 1), Height(i % (side + 1), i / (side + 1)), i / (side + 1));
        var faces = new List<int>();
        for (int z = 0; z < side; z++)
            for (int x = 0; x < side; x++)
            {
                int at = z * (side + 1) + x;
                faces.AddRange([at, at + side + 1, at + 1, at + 1, at + side + 1, at + side + 2]);
            }
        Stand<MeshCollider>(default, "Ground").Set(corners, [.. faces]);
        var chance = new Random(3);
        for (int i = 0; i < 2000; i++)
        {
            float x = i % 3 == 0 ? chance.Next(side) : chance.NextSingle() * side, z = i % 5 == 0 ? chance.Next(side) : chance.NextSingle() * side;
            var y = Down(x, z);
            Assert.True(y is not null, $"a hole at {x} {z}");
            Assert.Equal(Height(x, z), y.Value, .2f);
            // Slanting rays, like those of a camera, must hit the same ground.
            if (x == 0 || z == 0) continue;
            var from = new Vector3(chance.NextSingle() * side, 40, chance.NextSingle() * side);
            Assert.True(RayQuery.Cast(from, new Vector3(x, y.Value, z) - from, 500, ground, out var hit));
            Assert.Equal(Height(hit.Point.X, hit.Point.Z), hit.Point.Y, .2f);
        }
    });

    sealed class Feeler : Component
    {
        public static readonly List<string> Events = [];
        protected internal override void OnTouchEnter(TreeObject other) => Events.Add($"{Owner.Name} enter {other.Name}");
        protected internal override void OnTouchStay(TreeObject other) => Events.Add("stay");
        protected internal override void OnTouchLeave(TreeObject other) => Events.Add($"{Owner.Name} leave {other.Name}");
    }

    [Fact]
    public void Only_the_hero_triggers_touch_volumes() => Fresh.Run(static () =>
    {
        var gate = Stand<TriggerArea>(new(0, 0, 10), "MapTrigger");
        gate.At.Scale = new(4, 50, 2);
        gate.Owner.Name = "Gate";
        gate.Add<Feeler>();
        var monster = Stand<CapsuleCollider>(new(0, 0, 10), "Monster");
        var hero = Stand<CapsuleCollider>(default, "Hero");
        hero.Owner.Name = "Hero";
        hero.Radius = .4f;
        FrameLoop.Run(.02);
        Assert.Empty(Feeler.Events);
        hero.At.Position = new(0, 0, 8.7f);
        FrameLoop.Run(.04);
        Assert.Equal(["Gate enter Hero", "stay"], Feeler.Events);
        hero.At.Position = new(0, 0, 8.5f);
        FrameLoop.Run(.04);
        Assert.Equal("Gate leave Hero", Feeler.Events[^1]);
        Assert.Equal(3, Feeler.Events.Count);

        hero.At.Position = new(0, 0, 10);
        FrameLoop.Run(.02);
        gate.Enabled = false;
        FrameLoop.Run(.02);
        Assert.Equal("Gate enter Hero", Feeler.Events[^1]);
    });

    sealed class Tapped : Component, ITakesClick, ITakesDrag
    {
        public int Clicks, Drags, GroundClicks;
        public void OnClick(PointerEvent at) => Clicks++;
        public void OnDrag(PointerEvent at) => Drags++;
        // A press sends the hero to the ground there, if no solid is under the pointer.
        protected internal override void OnStep() { if (Input.ButtonDown() && Pointer.FindInWorld!(Input.Position) is null) GroundClicks++; }
    }

    [Fact]
    public void Solids_receive_clicks_where_no_interface_covers_them() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var viewer = new TreeObject("Camera").Add<Camera>();
        viewer.Add<WorldPointer>();
        viewer.At.Position = new(0, 1, -10);
        var near = Stand<CapsuleCollider>(new(0, 1, 0), "Monster").Add<Tapped>();
        var far = Stand<BoxCollider>(new(0, 1, 5), "Monster").Add<Tapped>();
        var middle = new Vector2(ScreenSpace.Width, ScreenSpace.Height) / 2;
        play.Click(middle);
        play.Drag(middle, new(60, 0));
        Assert.Equal((1, 0), (near.Clicks, far.Clicks));
        Assert.True(near.Drags > 0);
        // The monster walks on while the player clicks on it.
        play.Press(middle);
        near.At.Position = new(5, 1, 0);
        play.Release(middle);
        Assert.Equal((2, 0), (near.Clicks, far.Clicks));
        near.At.Position = new(0, 1, 0);
        // During a long frame the camera moves on, while the player clicks on what the last picture shows.
        play.Run();
        viewer.At.Position = new(3, 1, -10);
        play.Click(middle);
        Assert.Equal((3, 0, 0), (near.Clicks, far.Clicks, near.GroundClicks));
        viewer.At.Position = new(0, 1, -10);
        play.Run();

        var sheet = new TreeObject("Sheet");
        sheet.Add<Canvas>();
        sheet.Add<UIRect>().SizeDelta = ScreenSpace.Units;
        var picture = new TreeObject("Picture", sheet.At);
        picture.Add<UIRect>().SizeDelta = new(200, 200);
        picture.Add<Picture>();
        play.Click(middle);
        Assert.Equal(3, near.Clicks);
    });
}
