/// <summary>The fonts of the interface.</summary>
public static partial class FontUtility
{
    public static Font? preferred => Font.Default;
}
