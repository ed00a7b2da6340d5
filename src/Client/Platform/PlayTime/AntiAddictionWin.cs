namespace Vexal.UI;

/// <summary>Shows how long the player has been online today, and how he can remove the time limit.</summary>
public class AntiAddictionWin : Window
{
    const float UpdateSeconds = 60;

    Label m_OnLineTime, m_ChenmiHint;
    PressButton m_Confirm, m_Cancel;
    float timer;

    protected override void AddListeners()
    {
        m_Confirm.AddListener(OpenAuthentication);
        m_Cancel.AddListener(CloseClick);
    }

    protected override void OnPreOpen() => UpdateState();

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if ((timer += Clocks.Step) > UpdateSeconds) UpdateState();
    }

    void UpdateState()
    {
        timer = 0;
        int seconds = DTCB105_tagMCPlayerWallow.OnlineSeconds;
        bool allowed = seconds < DTCB105_tagMCPlayerWallow.MaxOnlineSeconds;
        m_OnLineTime.Text = Language.Get("AntiAddictionTime", seconds / 3600, seconds % 3600 / 60);
        m_ChenmiHint.Text = Language.Get(allowed ? "AntiAddictionRemind1" : "AntiAddictionRemind3");
        m_Confirm.SetActive(!LoginModel.Instance.IsIdentityVerified);
        m_Cancel.SetActive(allowed);
    }

    void OpenAuthentication()
    {
        WindowCenter.Instance.Open<IDAuthenticationWin>();
        CloseClick();
    }
}
