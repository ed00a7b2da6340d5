/// <summary>Leaves glowing copies of a moving model behind, which fade out.</summary>
public static partial class XRayShadow
{
    internal const string SurfaceName = "XRay", Colour = "_RimColor", IntensityProperty = "_RimIntensity";

    /// <param name="lastTime">Seconds until the copy has faded out.</param>
    /// <returns>Null if the model has nothing to draw.</returns>
    public static XRayShadowController? Request(TreeObject? model, float lastTime)
    {
        if (model.IfAlive()?.FindAllBelow<ModelRenderer>() is not { Count: > 0 } parts) return null;
        var copy = new TreeObject(nameof(XRayShadow)).Add<XRayShadowController>();
        foreach (var part in parts) if (part.CopyPose(new Material(SurfaceName)) is { } shadow) copy.AddPart(shadow);
        copy.Begin(lastTime);
        return copy;
    }

    public static void Request(TreeObject? model, Tint colour, float intensity, float lastTime)
    {
        if (Request(model, lastTime) is not { } copy) return;
        copy.SetColor(colour);
        copy.SetIntensity(intensity);
    }
}

/// <summary>One glowing copy of a model. It fades out faster and faster and then removes itself.</summary>
public class XRayShadowController : Component
{
    /// <summary>The speed of fading does not depend on the frame rate. It is that of a game with this many frames a second.</summary>
    const float FadeRate = 60;

    readonly List<ModelRenderer> shadows = [];
    float duration, intensity = 1;
    double deleteTime;

    internal void AddPart(ModelRenderer shadow) => shadows.Add(shadow);
    internal void Begin(float lastTime) => (duration, deleteTime) = (lastTime, Clocks.ExactGame + lastTime);

    public void SetColor(Tint color) { foreach (var renderer in shadows) renderer.Material?.Set(XRayShadow.Colour, color); }

    public void SetIntensity(float intensity)
    {
        this.intensity = intensity;
        foreach (var renderer in shadows) if (renderer.IfAlive() is { Material: { } material }) material.Set(XRayShadow.IntensityProperty, intensity);
    }

    protected override void OnLateStep()
    {
        float left = duration > 0 ? (float)(deleteTime - Clocks.ExactGame) / duration : 0;
        if (left <= 0) Owner.Destroy(); else SetIntensity(intensity * MathF.Pow(left, Clocks.Step * FadeRate));
    }

    protected override void OnDestroyed() { foreach (var renderer in shadows) renderer.IfAlive()?.Owner.Destroy(); }
}
