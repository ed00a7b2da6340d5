/// <summary>An animation curve from the assets.</summary>
public class AnimationCurveConfig : DataAsset
{
    public Curve? animationCurve;
}
