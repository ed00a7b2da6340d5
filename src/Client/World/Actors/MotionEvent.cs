/// <summary>Added to models whose animations report their end.</summary>
[PublicApi] public class MotionEvent : Component
{
    /// <summary>Raised with the text that the animation passes.</summary>
    public static event Action<string>? OnAnimationEnd;

    [PublicApi] public void AnimationEnd(string param) => Signals.RaiseEach(OnAnimationEnd, param);
}
