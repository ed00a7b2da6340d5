public abstract partial class GActorFight
{
    /// <summary>A blow throws him back.</summary>
    [StandIn("blows that throw back")] public bool BeBeating => false;
    /// <summary>He is about to do something heavy; seconds.</summary>
    [StandIn("the looks of fighters")] public void DoFlashRed(float remainTime, float duration) { }
}
