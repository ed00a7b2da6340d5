using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class EffectTests
{
    const int LevelUp = 3069, Glow = 1138;

    [Fact]
    public void An_effect_ends_and_is_reused() => Fresh.Run(static () =>
    {
        EffectConfig.Init(true);
        var play = new UITestDriver();
        var place = Shown.Now<UIEffect>(
            $"<node><clip name=\"Mask\" size=\"100 100\"><node><UIEffect effect=\"{LevelUp}\" renderQueue=\"700\"/></node></clip></node>");
        int ends = 0;
        place.OnComplete += () => { if (++ends == 1) place.Play(); };
        // Windows start effects before they are visible.
        place.Owner.Active = false;
        place.Play();
        play.Wait(2);
        place.Owner.Active = true;
        play.Run(2);
        var first = place.target!;
        Assert.True(place.IsPlaying && first.Owner.IsActiveInTree && place.duration > .3f);
        foreach (var piece in first.Owner.FindAllBelow<Drawable>())
        {
            Assert.Equal(700, piece.PieceOrder);
            Assert.Equal((1f, new Vector4(-50, -50, 50, 50)), (piece.Material!.Get<float>("_UseClipRect"), piece.Material.Get<Vector4>("_ClipRect")));
        }
        play.Wait(place.duration + .1);
        Assert.Equal((1, true), (ends, place.IsPlaying));
        Assert.Same(first, place.target);
        play.Wait(place.duration + .1);
        Assert.Equal((2, false, false), (ends, place.IsPlaying, first.Owner.IsActiveInTree));
    });

    [Fact]
    public void A_hidden_element_returns_its_effect_unless_shown_again() => Fresh.Run(static () =>
    {
        EffectConfig.Init(true);
        _ = VexalGame.Instance;
        var play = new UITestDriver();
        var place = Shown.Now<UIEffect>($"<node><node><UIEffect effect=\"{Glow}\" loop=\"true\"/></node></node>");
        play.Run();
        place.Play();
        play.Wait(5);
        Assert.True(place.IsPlaying);
        place.Owner.Active = false;
        place.Owner.Active = true;
        place.Play();
        play.Run(3);
        Assert.True(place.IsPlaying && place.target!.Owner.IsActiveInTree);
        place.Owner.Active = false;
        play.Run(3);
        Assert.False(place.IsPlaying || place.target != null);
    });

    /// <summary>A window starts its effects before it is added to its layer.</summary>
    [Fact]
    public void An_effect_is_drawn_in_the_layer_of_its_window() => Fresh.Run(static () =>
    {
        const int order = 40;
        EffectConfig.Init(true);
        var play = new UITestDriver();
        var place = Shown.Now<UIEffect>($"<node><node><UIEffect effect=\"{Glow}\" loop=\"true\"/></node></node>");
        var (window, layer) = (place.At.Parent!.Owner, new TreeObject("Layer"));
        layer.Add<Canvas>().Order = order;
        window.Active = false;
        place.Play();
        window.At.SetParent(layer.At, false);
        window.Active = true;
        play.Run(2);
        Assert.All(place.target!.Owner.FindAllBelow<Drawable>(), static piece => Assert.Equal(order, piece.PieceOrder));
    });

    [Fact]
    public void Flying_lights_reach_their_target() => Fresh.Run(static () =>
    {
        EffectConfig.Init(true);
        var play = new UITestDriver();
        var fan = Shown.Now<UIEffectFly>(
            "<node><UIEffectFly tran1=\"#A\" endTran=\"#B\"/><node name=\"A\" at=\"-100 0\"/><node name=\"B\" at=\"200 50\"/></node>");
        fan.StartFly(0);
        Assert.Equal(2, fan.At.Count);
        fan.StartFly(1);
        var lights = fan.Owner.FindAllBelow<BezierMove>();
        Assert.Equal(5, lights.Count);
        play.Wait(1.65);
        Assert.Equal(4, lights.Count(light => light.Owner.IsActiveInTree));
        play.Wait(.5);
        Assert.Empty(fan.Owner.FindAllBelow<UIEffect>());
    });
}
