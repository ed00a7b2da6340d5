public partial class StageLoad
{
    /// <summary>0 to 1.</summary>
    public float progress => 0;
}
