namespace Vexal.UI;

/// <summary>Window to choose the attack mode, which decides whom the hero can attack. It lists the modes that the map allows.</summary>
public class CombatModeWin : Window
{
    /// <summary>Height of the list's header and of one entry.</summary>
    float headings = 20, height = 60;
    UIRect _Viewport;
    ScrollerController m_ScrollerController;
    PressButton _CloseBtn;

    Dictionary<int, string> _dic = [];
    int _PkType;

    protected override void BindController() => _dic = ConfigParse.GetDic<int, string>(FuncConfigConfig.Get("PKText")?.Numerical1) ?? [];
    protected override void AddListeners() => _CloseBtn.AddListener(() => Close());

    protected override void OnPreOpen()
    {
        _PkType = BuffModel.Instance.PkType;
        int[] allowed = [.. PKModel.Instance.GetArea(MapConfig.Get(PlayerDatas.Instance.baseData.MapID)?.AtkType ?? 0)];
        m_ScrollerController.OnRefreshCell += OnRefreshCell;
        m_ScrollerController.Refresh();
        foreach (int mode in allowed) m_ScrollerController.AddCell(ScrollerDataType.Normal, mode);
        _Viewport.Height = headings + height * allowed.Length;
        m_ScrollerController.Restart();
    }

    protected override void OnPreClose() => m_ScrollerController.OnRefreshCell -= OnRefreshCell;

    void OnRefreshCell(ScrollerDataType type, CellView cell) =>
        ((CombatModeCell)cell).Show(cell.index, _dic.GetValueOrDefault(cell.index, ""), cell.index == _PkType, SelectMode);

    void SelectMode(int mode)
    {
        DTCA202_tagMCAttackMode.Send_SwitchAttackMode((byte)mode);
        // The player's choice also stays when he leaves the area of a boss.
        PlayerMainDate.Instance.AreaState = mode;
        Close();
    }
}

/// <summary>One attack mode in the list.</summary>
public class CombatModeCell : CellView
{
    PressButton StateSelection;
    TreeObject ElectImage;
    ImageEx Model;
    Label ContentText;

    public void Show(int mode, string label, bool current, Action<int> choose)
    {
        ElectImage.Active = current;
        StateSelection.SetListener(() => choose(mode));
        if (GetIcon((E_AttackMode)mode) is not { } picture) return;
        Model.SetSprite(picture);
        ContentText.Text = label;
    }

    /// <summary>The other modes are used only by the server.</summary>
    static string? GetIcon(E_AttackMode mode)
    {
        switch (mode)
        {
            case E_AttackMode.Peace: return "Atk_Peace";
            case E_AttackMode.All: return "Atk_All";
            case E_AttackMode.Country: return "Atk_Defence";
            case E_AttackMode.Family: return "Atk_Force";
            case E_AttackMode.Contest: return "Atk_Scramble";
            case E_AttackMode.Group: DebugEx.LogError("集团"); return null;
            case E_AttackMode.Team: DebugEx.LogError("组队"); return null;
            default: return null;
        }
    }
}
