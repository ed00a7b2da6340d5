/// <summary>Remembers when the login's records came, for the report of a load that took too long.</summary>
public static partial class StageLoadTimeOutCatcher
{
    public static string package0102 => "";
}
