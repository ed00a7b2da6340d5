/// <summary>Pictures of a figure that stay where it was, and fade.</summary>
public static partial class XRayShadow
{
    const string Glow = "XRay", Colour = "_RimColor", Strength = "_RimIntensity";

    /// <param name="lastTime">Seconds.</param>
    public static void Request(TreeObject? figure, Tint colour, float intensity, float lastTime)
    {
        foreach (var part in figure.Live()?.AllBelow<ModelRenderer>() ?? [])
        {
            var light = new Surface(Glow);
            light.Set(Colour, colour);
            light.Set(Strength, intensity);
            if (part.CopyPose(light) is { Material: { } own } shadow)
                Flow.Number(intensity, 0, lastTime, left => own.Set(Strength, left), shadow).AtEnd(() => shadow.Owner.Destroy());
        }
    }
}
