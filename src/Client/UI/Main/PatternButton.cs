namespace Vexal.UI;

/// <summary>Shows the attack mode, which decides whom the hero can attack. A click shows the modes that the map allows.</summary>
public partial class PatternButton : Component, IMainInterfacePart
{
    Label m_Mode;

    static BuffModel Buffs => BuffModel.Instance;

    protected override void OnCreated() => Owner.Get<PressButton>()!.AddListener(OpenModeList);

    void IMainInterfacePart.Init()
    {
        Buffs.PkType = (int)PlayerDatas.Instance.baseData.AttackMode;
        PlayerDatas.Instance.OnSwitchAttackMode += Show;
        Show((E_AttackMode)Buffs.PkType);
    }

    void IMainInterfacePart.UnInit() => PlayerDatas.Instance.OnSwitchAttackMode -= Show;

    void Show(E_AttackMode mode)
    {
        m_Mode.Text = Language.Get($"AttackMode_{(int)mode}");
        m_Mode.Colour = Tint.Parse(mode == E_AttackMode.Peace ? "#4fb79a" : "#e8837a");
    }

    static void OpenModeList()
    {
        int map = (int)PlayerDatas.Instance.baseData.MapID;
        bool hasChoice = PKModel.Instance.GetArea(MapConfig.Get(map)?.AtkType ?? 0).Count >= 2;
        if (!hasChoice || PlayerMainDate.Instance.ShieldedArea.Contains(map)) { SysNotifyMgr.Instance.ShowTip("Map_AtkType"); return; }
        WindowCenter.Instance.Close("FunctionForecastWin");
        MainScreenButton.OpenWindow("CombatModeWin");
    }
}
