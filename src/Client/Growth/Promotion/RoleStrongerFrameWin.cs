namespace Vexal.UI;

/// <summary>How to grow stronger: by which ways, and what all the things in the bag are good for.</summary>
public class RoleStrongerFrameWin : OneLevelWin
{
    protected override void AddListeners()
    {
        base.AddListeners();
        EachTabOpensItsWindow();
    }
}

/// <summary>The hero's grade, and for each way how far he is on it.</summary>
public class RolePromoteWin : Window
{
    static readonly string[] grades = ["D", "C", "B", "A", "S", "SS", "SSS"];

    ScrollerController? scrollerController;
    Label? m_FightPowerTxt, m_Grade, m_GradeText;

    static RolePromoteModel m_Model => ModelCenter.Instance.GetModel<RolePromoteModel>();
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void AddListeners()
    {
        if (scrollerController.Live() is { } list) list.OnRefreshCell += static (_, cell) => (cell as RoleStrongerCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        PlayerDatas.Instance.playerDataRefreshEvent += OnData;
        ModelCenter.Instance.GetModel<RoleParticularModel>().PowerUpdate += OnPowers;
        if (scrollerController.Live() is { } list)
        {
            list.Refresh();
            foreach (var (way, rows) in m_Model.roleStrongerDic)
                if (rows[0].funcId == 0 || FuncOpen.Instance.IsFuncOpen(rows[0].funcId)) list.AddCell(ScrollerDataType.Header, way);
            list.Restart();
        }
        Show();
    }

    protected override void OnPreClose()
    {
        PlayerDatas.Instance.playerDataRefreshEvent -= OnData;
        ModelCenter.Instance.GetModel<RoleParticularModel>().PowerUpdate -= OnPowers;
    }

    void OnData(PlayerDataType type) { if (type is PlayerDataType.LV or PlayerDataType.FightPower) Show(); }
    void OnPowers() => scrollerController.Live()?.m_Scorller.RefreshVisible();

    void Show()
    {
        m_FightPowerTxt.Write($"{Hero.FightPoint}");
        int percent = PlayerLVConfig.Get(Hero.LV) is { fightPower: > 0 and var usual } ? (int)(Hero.FightPoint * 100 / (ulong)usual) : 100;
        int grade = m_Model.fightPowerPercents.FindIndex(threshold => threshold >= percent);
        m_Grade.Write(grades[Math.Min(grade < 0 ? m_Model.fightPowerPercents.Count : grade, grades.Length - 1)]);
        m_GradeText.Write(Language.Get("Stronger_OfUsual", percent));
    }
}

/// <summary>One way: how much it has brought, beside what others have from it at that level.</summary>
public class RoleStrongerCell : CellView
{
    Picture? m_FuncIcon;
    Label? m_FightPower, m_FuncName, m_State, m_Progress, m_Title;
    SlideBar? m_Slider;
    PressButton? m_Goto;

    public void Display(int way)
    {
        var model = ModelCenter.Instance.GetModel<RolePromoteModel>();
        m_Goto.RemoveAllListeners();
        if (model.GetPresentRoleStronger(way) is not { } row) return;
        ulong power = ModelCenter.Instance.GetModel<RoleParticularModel>().GetFuncFightPower(way), usual = (ulong)Math.Max(0, row.recommendFightPower);
        int percent = usual == 0 ? 100 : (int)Math.Min(100, power * 100 / usual);
        m_FuncIcon.SetSprite(row.Icon);
        m_FuncName.Write(row.Name);
        m_Title.Write(row.title);
        m_FightPower.Write(Language.Get("RolePromoteNowFight", power, usual));
        if (m_Slider.Live() is { } bar) bar.Value = percent / 100f;
        m_Progress.Write($"{percent}%");
        int state = model.GetPromoteState(percent);
        m_State.Write(UIHelper.AppendColor(state switch { 0 => TextColType.Red, 1 => TextColType.Orange, _ => TextColType.Green }, Language.Get($"Stronger_State{Math.Clamp(state, 0, 2)}"), true));
        m_Goto.AddListener(() => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.OpenUI));
    }
}

/// <summary>What everything is good for, and where it comes from.</summary>
public class RoleResourcesWin : Window
{
    ScrollerController? m_ScrollerControl;

    protected override void AddListeners()
    {
        if (m_ScrollerControl.Live() is { } list) list.OnRefreshCell += static (_, cell) => (cell as RoleResourceCell)?.Display(cell.index);
    }

    protected override void OnPreOpen()
    {
        if (m_ScrollerControl.Live() is not { } list) return;
        list.Refresh();
        foreach (var row in RoleResourceConfig.GetValues()) list.AddCell(ScrollerDataType.Header, row.id);
        list.Restart();
    }
}

public class RoleResourceCell : CellView
{
    ItemCell? m_Item;
    Label? resourceTxt, useWayTxt, gainWayTxt;

    public void Display(int resource)
    {
        if (RoleResourceConfig.Get(resource) is not { } row) return;
        resourceTxt.Write(row.resourceName);
        useWayTxt.Write(row.useContent);
        m_Item.Live()?.Init(new ItemCellModel(row.itemID));
        m_Item.Live()?.button.SetListener(() => ItemTipUtility.Show(row.itemID));
        var ways = (ItemConfig.Get(row.itemID)?.GetWay ?? []).Select(static way => GetItemWaysConfig.Get(way)).OfType<GetItemWaysConfig>().Select(static way => way.name);
        gainWayTxt.Write(Language.Get("ResourceGetWay", string.Join(", ", ways)));
    }
}

/// <summary>Under the hero's portrait: where something waits to be done, each with its way there.</summary>
public class PromoteDetailsWin : Window
{
    ScrollerController? scrollerController;
    PressButton? m_Close;

    static readonly Dictionary<RolePromoteModel.PromoteDetailType, (string Window, int Tab)> doors = new()
    {
        [RolePromoteModel.PromoteDetailType.BetterEquip] = ("KnapSackWin", 0), [RolePromoteModel.PromoteDetailType.AddPoint] = ("RolePanel", 1),
        [RolePromoteModel.PromoteDetailType.EquipStrength] = ("EquipFrameWin", 0), [RolePromoteModel.PromoteDetailType.Mount] = ("PetWin", 0),
        [RolePromoteModel.PromoteDetailType.Pet] = ("PetWin", 1), [RolePromoteModel.PromoteDetailType.RuneMosaic] = ("RunePanel", 0),
        [RolePromoteModel.PromoteDetailType.Gem] = ("EquipFrameWin", 3), [RolePromoteModel.PromoteDetailType.Wash] = ("EquipFrameWin", 2),
        [RolePromoteModel.PromoteDetailType.GodWeapon] = ("RolePanel", 3), [RolePromoteModel.PromoteDetailType.FairyHeart] = ("MethodToWin", 0),
        [RolePromoteModel.PromoteDetailType.BlastFurnace] = ("AlchemyBaseWin", 1), [RolePromoteModel.PromoteDetailType.RolePromote] = (nameof(RoleStrongerFrameWin), 0),
    };

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        if (scrollerController.Live() is { } list) list.OnRefreshCell += (_, cell) => (cell as PromoteDetailFuncCell)?.Display(cell.index, Go);
    }

    protected override void OnPreOpen()
    {
        if (scrollerController.Live() is not { } list) return;
        list.Refresh();
        for (int type = 0; type < (int)RolePromoteModel.PromoteDetailType.max; type++)
            if (ModelCenter.Instance.GetModel<RolePromoteModel>().GetPromoteDetailShow(type)) list.AddCell(ScrollerDataType.Header, type);
        list.Restart();
    }

    void Go(int type)
    {
        CloseImmediately();
        if (doors.TryGetValue((RolePromoteModel.PromoteDetailType)type, out var door)) HudDoor.Lead(door.Window, door.Tab);
    }
}

public class PromoteDetailFuncCell : CellView
{
    PressButton? m_Button;
    Label? m_FuncTxt;

    public void Display(int type, Action<int> go)
    {
        m_FuncTxt.Write(Language.Get($"PromoteFunc_{(RolePromoteModel.PromoteDetailType)type}"));
        m_Button.SetListener(() => go(type));
    }
}
