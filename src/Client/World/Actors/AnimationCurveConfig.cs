/// <summary>One drawn curve that comes with the assets.</summary>
public class AnimationCurveConfig : DataAsset
{
    public Curve? animationCurve;
}
