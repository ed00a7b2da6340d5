// Lights on a body.
public abstract partial class GActorFight
{
    /// <summary>He is about to do something heavy; seconds.</summary>
    [StandIn("the looks of fighters")] public void DoFlashRed(float remainTime, float duration) { }
}
