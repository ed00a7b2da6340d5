public abstract partial class GActorFight
{
    /// <summary>A blow throws him back.</summary>
    [StandIn("blows that throw back")] public bool BeBeating => false;
}
