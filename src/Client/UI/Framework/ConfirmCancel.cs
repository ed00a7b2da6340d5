namespace Vexal.UI;

/// <summary>Asks the player in a common dialog.</summary>
public static partial class ConfirmCancel
{
    /// <summary>A dialog with nothing but OK.</summary>
    public static void ShowPopConfirm(string title, string text, Action? action) { }
}
