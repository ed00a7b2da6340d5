namespace Vexal.UI;

/// <summary>Short hints over everything else.</summary>
public static partial class ServerTipDetails
{
    public static void DisplayNormalTip(string text, params object[] arguments) { }
}
