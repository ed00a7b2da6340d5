namespace Vexal.UI;

/// <summary>Tells a player at the login screen that an update is available after a restart.</summary>
public class AssetUpdateConfirmWin : Window
{
    ButtonEx m_Confirm;
    Label m_Content;

    protected override void AddListeners() => m_Confirm.AddListener(Confirm);

    protected override void OnPreOpen()
    {
        m_Content.Text = Language.GetFromLocal(35);
        m_Confirm.Owner.FindBelow<Label>(true).Write(Language.GetFromLocal(DeviceFacts.Identity == PlatformIdentity.Ios ? 53 : 62));
    }

    static void Confirm()
    {
        if (DeviceFacts.Identity == PlatformIdentity.Android) SDKUtility.Instance.RestartApp();
        else if (DeviceFacts.Identity == PlatformIdentity.Ios) FrameLoop.End();
    }
}
