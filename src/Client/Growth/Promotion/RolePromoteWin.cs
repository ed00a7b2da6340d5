namespace Vexal.UI;

/// <summary>The hero's grade, and for each feature the strength gained from it.</summary>
public class RolePromoteWin : Window
{
    static readonly string[] grades = ["D", "C", "B", "A", "S", "SS", "SSS"];

    ScrollerController? scrollerController;
    Label? m_FightPowerTxt, m_Grade, m_GradeText;

    static RolePromoteModel m_Model => RolePromoteModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void AddListeners()
    {
        if (scrollerController.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as RoleStrongerCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnHeroDataChanged;
        RoleParticularModel.Instance.PowerUpdate += OnPowersChanged;
        if (scrollerController.IfAlive() is { } list)
        {
            list.Refresh();
            foreach (var (feature, rows) in m_Model.roleStrongerDic)
                if (rows[0].funcId == 0 || FuncOpen.Instance.IsFuncOpen(rows[0].funcId)) list.AddCell(ScrollerDataType.Header, feature);
            list.Restart();
        }
        Show();
    }

    protected override void OnPreClose()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroDataChanged;
        RoleParticularModel.Instance.PowerUpdate -= OnPowersChanged;
    }

    void OnHeroDataChanged(PlayerDataType type) { if (type is PlayerDataType.LV or PlayerDataType.FightPower) Show(); }
    void OnPowersChanged() => scrollerController.IfAlive()?.m_Scorller.RefreshVisible();

    void Show()
    {
        m_FightPowerTxt.Write($"{Hero.FightPoint}");
        int percent = PlayerLVConfig.Get(Hero.LV) is { fightPower: > 0 and var recommended }
            ? (int)(Hero.FightPoint * 100 / (ulong)recommended) : 100;
        int grade = m_Model.fightPowerPercents.FindIndex(threshold => threshold >= percent);
        m_Grade.Write(grades[Math.Min(grade < 0 ? m_Model.fightPowerPercents.Count : grade, grades.Length - 1)]);
        m_GradeText.Write(Language.Get("Stronger_OfUsual", percent));
    }
}

/// <summary>One feature: the fight power gained from it, compared with the recommended value for the hero's level.</summary>
public class RoleStrongerCell : CellView
{
    Picture m_FuncIcon;
    Label m_FightPower, m_FuncName, m_State, m_Progress, m_Title;
    SlideBar m_Slider;
    PressButton m_Goto;

    public void Display(int feature)
    {
        var model = RolePromoteModel.Instance;
        m_Goto.RemoveAllListeners();
        if (model.GetPresentRoleStronger(feature) is not { } row) return;
        ulong power = RoleParticularModel.Instance.GetFuncFightPower(feature), recommended = (ulong)Math.Max(0, row.recommendFightPower);
        int percent = recommended == 0 ? 100 : (int)Math.Min(100, power * 100 / recommended);
        m_FuncIcon.SetSprite(row.Icon);
        m_FuncName.Write(row.Name);
        m_Title.Write(row.title);
        m_FightPower.Write(Language.Get("RolePromoteNowFight", power, recommended));
        if (m_Slider.IfAlive() is { } bar) bar.Value = percent / 100f;
        m_Progress.Write($"{percent}%");
        int state = model.GetPromoteState(percent);
        m_State.Write(UIHelper.AppendColor(state switch { 0 => TextColType.Red, 1 => TextColType.Orange, _ => TextColType.Green },
            Language.Get($"Stronger_State{Math.Clamp(state, 0, 2)}"), true));
        m_Goto.AddListener(() => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.OpenUI));
    }
}
