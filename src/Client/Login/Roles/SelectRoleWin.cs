namespace Vexal.UI;

/// <summary>Window with the account's hero and the button to enter the game.</summary>
public class SelectRoleWin : RoleWin
{
    const uint Locked = 0x10;
    const int HasRole = 2, DefaultMapRow = 2;

    Label m_PlayerName, m_PlayerLevel;
    PressButton m_Begin;

    static H0309_tagPlayerLoginInfo? Info => PlayerDatas.Instance.loginInfo;
    protected override int Job => Info?.Job ?? 0;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Begin.SetListener(BeginBtn);
    }

    protected override void OnPreOpen() => InitInfo();

    public void InitInfo()
    {
        if (Info is not { } info) return;
        m_PlayerName.Text = UIHelper.ServerStringTrim(info.PlayerName);
        m_PlayerLevel.Text = Language.Get("Z1024", info.LV);
        ShowJob(InitSelectIndexByData());
        new SelectRoleProcessor().Show();
    }

    /// <summary>The spirit that the hero has developed most.</summary>
    public int InitSelectIndexByData() => (Job, Info?.ExAttr16) switch { (1, 205) => 3, (1, 202) => 2, (not 1, 204) => 2, (not 1, 203) => 3, _ => 1 };

    public void BeginBtn()
    {
        if (GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) return;
        if (!LoginModel.HasNetwork())
        {
            NetLinkWin.Hide();
            return;
        }
        if (Info is { } info && (info.ExAttr17 & Locked) != 0)
        {
            SysNotifyMgr.Instance.ShowTip("LockRole");
            return;
        }
        LoadingWin.targetMapResId = LoadingWin.GetLastMap(Info?.PlayerID ?? 0, DefaultMapRow);
        WindowCenter.Instance.Open<LoadingWin>();
        model.EnterWorld(HasRole);
    }
}
