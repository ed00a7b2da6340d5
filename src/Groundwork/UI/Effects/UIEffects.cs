namespace Groundwork;

/// <summary>
/// Reads effects from files like those of layouts. Effects for windows have the root "effect" and consist of images with <see
/// cref="UIEffectMovement"/>
/// and of "sparks". Effects for the world have the root "thing" and consist of <see cref="Particles3D"/> and models.
/// </summary>
[ReadsAsset("effect", typeof(TreeObject), Folder = "effects")]
public static class UIEffects
{
    static readonly string[] colours = ["goldHi", "jade", "sky", "purple", "redHi", "orange"];

    internal static TreeObject Read(AssetFile file) => Read(file.Name, file.Text);

    /// <summary>Creates the prefab of an effect from its XML text.</summary>
    public static TreeObject Read(string name, string xml)
    {
        var effect = Layouts.Read(name, xml);
        foreach (var piece in effect.FindAllBelow<Drawable>(true)) piece.TakesHits = false;
        if (effect.FindBelow<UIEffectMovement>(true) is not null && effect.FindBelow<UIAnimation>(true) is null) effect.Add<UIAnimation>();
        return effect;
    }

    /// <summary>A placeholder for missing effects: a short flash whose colour depends on the name.</summary>
    public static TreeObject StandIn(string name)
    {
        int sum = 0;
        foreach (char letter in name) sum = sum * 31 + letter & 0xffff;
        var colour = colours[sum % colours.Length];
        var effect = Read(name, $"""
            <effect size="120 120">
              <UIAnimation states="pulse 0.9 loop"/>
              <image name="Glow" texture="glow" size="130 130" colour="{colour}"><UIEffectMovement scale="0 0.3, 0.3 1, 0.9 1.15" alpha="0 0, 0.15 0.6, 0.9 0"/></image>
              <image name="Ring" texture="halo" size="110 110" colour="{colour}"><UIEffectMovement scale="0 0.2, 0.6 1, 0.9 1.1" alpha="0 0, 0.1 0.8, 0.7 0"/></image>
              <sparks amount="9" life="0.45 0.9" speed="110 230" grainSize="6 13" brake="0.75" loops="true" texture="glow" colour="paper" lateColour="{colour}"/>
            </effect>
            """);
        effect.Add<WorldPulse>().Colour = Theme.Colour(colour);
        return effect;
    }
}

/// <summary>If the placeholder is played in the world, where interface images aren't visible, this adds a ring and particles.</summary>
sealed class WorldPulse : Component
{
    public Tint Colour;

    protected internal override void OnEnabled()
    {
        if (Owner.FindAbove<Canvas>(true) is not null || Owner.FindBelow<Particles3D>(true) is not null) return;
        new TreeObject("Ring", At) { Layer = Owner.Layer }.Add<Particles3D>(ring =>
        {
            ring.Shape = SparkShape.Ring;
            ring.Lying = true;
            ring.Rate = 0;
            ring.Burst = 1;
            ring.Duration = .5f;
            (ring.Life, ring.LifeSpread, ring.Size, ring.EndSize, ring.Colour, ring.EndColour) = (.5f, 0, .2f, 1.2f, Colour, Colour.WithAlpha(0));
        });
        new TreeObject("Sparks", At) { Layer = Owner.Layer }.Add<Particles3D>(sparks =>
        {
            sparks.Rate = 0;
            sparks.Burst = 14;
            sparks.Duration = .1f;
            sparks.Life = .7f;
            sparks.Outward = 1.6f;
            sparks.Gravity = 1.5f;
            sparks.Size = .16f;
            sparks.EndSize = .04f;
            (sparks.Colour, sparks.EndColour) = (Colour, Colour.WithAlpha(0));
        });
    }
}
