namespace Client.Tests.World;

public class SceneHelperTests
{
    [Fact]
    public void Nodes_are_found_depth_first()
    {
        var root = new TreeObject("X");
        var first = new TreeObject("first", root.At);
        var grandchild = new TreeObject("X", first.At);
        _ = new TreeObject("X", root.At);
        Assert.Same(grandchild.At, root.At.GetChildTransformDeeply("X"));
        Assert.Same(root.At, root.At.GetChildTransformDeeply("X", includeSelf: true));
        Assert.Same(root.At, grandchild.At.GetRoot());
        Assert.Equal("first/X", PathUtility.GetRelationPath(grandchild.At));
        var part = grandchild.AddMissingComponent<BasicFunction>();
        Assert.Same(part, grandchild.At.AddMissingComponent<BasicFunction>());
        Assert.Same(part, root.Add<BasicFunction>().FindComponent("BasicFunction", "first/X"));
        Assert.Null(part.FindComponent("BasicFunction", "nowhere"));
        root.SetLayer(LayerUtility.Hero, recursive: false);
        Assert.Equal((LayerUtility.Hero, LayerUtility.DefaultLayer), (root.Layer, first.Layer));
        root.SetLayer(LayerUtility.Hide, recursive: true);
        Assert.Equal(LayerUtility.HideMask, 1 << grandchild.Layer);
        root.DestroyNow();
    }

    [Fact]
    public void A_button_has_one_listener_and_other_widgets_have_many()
    {
        var owner = new TreeObject("widgets");
        var (button, toggle, heard) = (owner.Add<PressButton>(), owner.Add<TickBox>(), "");
        button.AddListener(() => heard += "a");
        button.AddListener(() => heard += "b");
        toggle.AddListener(_ => heard += "c");
        toggle.AddListener(_ => heard += "d");
        button.Clicked.Raise();
        toggle.Changed.Raise(true);
        Assert.Equal("bcd", heard);

        ImageEx image = owner.Add<ImageEx>();
        Label text = owner.Add<TextEx>();
        button.Target = image;
        var before = image.Material;
        button.SetInteractable(text, false);
        Assert.Equal((false, true, UIHelper.s_DarkWhiteColor), (button.Interactable, image.gray, text.Colour));
        Assert.Same(MaterialUtility.GetDefaultSpriteGrayMaterial(), image.Material);
        button.SetInteractable(text, true);
        Assert.Equal((true, false, Theme.Colour("ink")), (button.Interactable, image.gray, text.Colour));
        Assert.Same(before, image.Material);
        owner.DestroyNow();
        button.AddListener(() => { });
    }

    [Fact]
    public void Rectangles_contain_the_points_on_their_edges()
    {
        var around = new TreeObject("around").Add<UIRect>();
        around.SizeDelta = new(100, 100);
        Assert.True(around.ContainWorldPosition(new(50, -50, 7)));
        Assert.False(around.ContainWorldPosition(new(51, 0, 0)));
        var cross = new TreeObject("cross").Add<UIRect>();
        cross.SizeDelta = new(200, 20);
        Assert.False(around.RectTransformContain(cross));
        cross.MatchWhith(around);
        Assert.Equal((around.Inner, around.At), (cross.Inner, cross.At.Parent));
        Assert.True(around.RectTransformContain(cross));
        around.Owner.DestroyNow();
    }

    [Fact]
    public void The_heros_x_ray_colour_is_set_once()
    {
        var material = new Material("plain");
        MaterialUtility.SwitchXrayShader(material, isHero: true);
        Assert.Equal(Tint.FromBytes(0, 107, 255), material.Get<Tint>("_XRayColor"));
        material.Set("_XRayColor", Tint.Black);
        MaterialUtility.SwitchXrayShader(material, isHero: true);
        Assert.Equal(Tint.Black, material.Get<Tint>("_XRayColor"));
    }

    [Fact]
    public void The_shared_animation_curves_are_loaded() =>
        Assert.Equal((1, 1, 1, 0),
            (Constants.deadAniCurve!.animationCurve!.ValueAt(0.4f), Constants.hurtAniCurve!.animationCurve!.ValueAt(0.5f),
                Constants.zoomAniCurve!.animationCurve!.ValueAt(9), Constants.shakeAniCurve!.animationCurve!.ValueAt(0)));

    [Fact]
    public void Debug_lines_last_one_frame() => Fresh.Run(static () =>
    {
        DrawUtility.DrawTriangle(Vector3.Zero, new(3, 0, 0), new(0, 0, 4), Tint.Black);
        var lines = TreeRoots.FindComponents<ModelRenderer>();
        Assert.Equal([3, 4, 5], lines.Select(line => MathF.Round(line.At.WorldScale.Z)).Order());
        new UITestDriver().Run();
        Assert.Empty(TreeRoots.FindComponents<ModelRenderer>());
    });

    // Some rooms stand on hills. Behind their walls, the ground is far below.
    [Fact]
    public void A_warning_beside_a_wall_lies_on_the_floor() => Fresh.Run(static () =>
    {
        var ground = new TreeObject("Ground") { Layer = LayerUtility.Walkble }.Add<MeshCollider>();
        ground.Set([new(0, 14, 0), new(0, 14, 10), new(10, 14, 10), new(10, 14, 0), new(10, 0, 0), new(10, 0, 10), new(30, 0, 10), new(30, 0, 0)],
            [0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7]);
        var warning = new TreeObject("Warning").Add<WarnEffectController>();
        warning.At.Position = new(8, 14, 5);
        warning.Init(0, 1000, 1000);
        warning.CalculateScale(E_HitTestType.Sector, 1, 4);
        new UITestDriver().Run(2);
        Assert.Equal((14, 1), (warning.At.Position.Y, MathF.Round(warning.At.Up.Y, 3)));
    });
}
