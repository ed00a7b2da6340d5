/// <summary>Whether the hero plays on the cross-server now.</summary>
public static partial class CrossServerUtility
{
    public static bool IsCrossServer() => false;
}
