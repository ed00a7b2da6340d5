/// <summary>Added to models whose animations report their end.</summary>
[Spare] public class MotionEvent : Component
{
    /// <summary>Raised with the text that the animation passes.</summary>
    public static event Action<string>? OnAnimationEnd;

    [Spare] public void AnimationEnd(string param) => Signals.RaiseEach(OnAnimationEnd, param);
}
