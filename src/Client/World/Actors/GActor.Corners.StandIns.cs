public abstract partial class GActor
{
    /// <summary>Of the way that he goes, from where it began.</summary>
    [StandIn("the ways of actors")] public IReadOnlyList<Vector3> GetCorners() => m_Path.Corners;
}
