namespace Vexal.UI;

/// <summary>Lists the hero's status effects with their remaining time. The window closes when the last one ends.</summary>
public partial class BuffInfoWin : Window
{
    /// <summary>UpperAndLower is the height that is added for the list's margins.</summary>
    const float UpperAndLower = 50, ItemHeight = 50, MaxHeight = 300;

    UIRect Viewport;
    ScrollerController m_ScrollerController;
    readonly List<int> _SortList = [];

    static Dictionary<int, BuffModel.ObjBuff> Buffs => BuffModel.Instance._BuffDic;

    protected override void OnPreOpen()
    {
        m_ScrollerController.OnRefreshCell += OnRefreshGridCell;
        BuffModel.Even_ObjAddBuf += Rebuild;
        BuffModel.Even_ObjDelBuff += Rebuild;
        Rebuild();
    }

    protected override void OnAfterClose()
    {
        m_ScrollerController.OnRefreshCell -= OnRefreshGridCell;
        BuffModel.Even_ObjAddBuf -= Rebuild;
        BuffModel.Even_ObjDelBuff -= Rebuild;
    }

    void Rebuild()
    {
        if (Buffs.Count == 0) { CloseImmediately(); return; }
        _SortList.Clear();
        _SortList.AddRange(Buffs.Keys);
        _SortList.Sort(Compare);
        float height = _SortList.Count * ItemHeight;
        m_ScrollerController.vertical = height >= MaxHeight;
        Viewport.Height = MathF.Min(height, MaxHeight) + UpperAndLower;
        m_ScrollerController.Refresh();
        for (int i = 0; i < _SortList.Count; i++) m_ScrollerController.AddCell(ScrollerDataType.Header, i);
        m_ScrollerController.Restart();
    }

    /// <summary>Effects that give more experience come first, then the newest ones.</summary>
    static int Compare(int x, int y)
    {
        var (a, b) = (Buffs[x], Buffs[y]);
        int order = (b.BuffType == BuffModel.MoreExperience).CompareTo(a.BuffType == BuffModel.MoreExperience);
        return order != 0 ? order : b._dattTime.CompareTo(a._dattTime);
    }

    void OnRefreshGridCell(ScrollerDataType type, CellView cell)
    {
        if (cell.index < _SortList.Count && Buffs.TryGetValue(_SortList[cell.index], out var buff)) cell.Get<BuffBGMScripts>()?.Show(buff);
    }
}

/// <summary>One status effect in the list, with its remaining time.</summary>
public partial class BuffBGMScripts : Component
{
    const int Day = 86400, Minute = 60;

    ImageEx b_BuffIcon;
    Label b_BuffName, b_BuffContent, b_BuffTime, BiBuffText;
    float _currentime, _time;
    int _shownSeconds = -1;
    bool _OnOff;

    internal void Show(BuffModel.ObjBuff buff)
    {
        b_BuffIcon.SetSprite(buff.ImagKey);
        (b_BuffName.Text, b_BuffContent.Text) = (buff.BuffName, buff.BuffConent);
        int left = buff.LastTime - (int)(Clocks.ExactReal - buff._dattTime);
        (_OnOff, _currentime, _time) = (left >= 1, 0, left);
        _shownSeconds = -1;
        b_BuffTime.Owner.Active = _OnOff;
        if (_OnOff) ShowTime(); else b_BuffTime.Text = "";
        BiBuffText.Owner.Active = buff.Layer >= 1;
        BiBuffText.Text = $"×{buff.Layer}";
    }

    protected override void OnLateStep()
    {
        if (!_OnOff) return;
        _currentime += Clocks.Step;
        ShowTime();
    }

    void ShowTime()
    {
        int left = (int)MathF.Ceiling(_time - _currentime);
        if (left == _shownSeconds) return;
        _shownSeconds = left;
        b_BuffTime.Text = TimeText(left);
        _OnOff = left >= 1;
    }

    /// <summary>From a day on, the seconds are left out.</summary>
    internal static string TimeText(int left) => left < 1 ? " " : TimeUtility.SecondsToDHMSCHS(left >= Day ? left - left % Minute : left);
}
