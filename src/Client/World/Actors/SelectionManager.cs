/// <summary>The circle under whomever the hero has selected: red for foes, green for others.</summary>
public static partial class SelectionManager
{
    public enum E_Type { None, Red, Green }

    public static void Request(E_Type type, GActor target, float scale) { }
}
