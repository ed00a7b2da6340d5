/// <summary>Stands on a model whose clips tell of their end.</summary>
public class MotionEvent : Component
{
    /// <summary>With the word that the clip gives.</summary>
    public static event Action<string>? OnAnimationEnd;

    [Spare] public void AnimationEnd(string param) => Signals.RaiseEach(OnAnimationEnd, param);
}
