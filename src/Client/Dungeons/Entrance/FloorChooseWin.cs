namespace Vexal.UI;

/// <summary>Entrance of the dungeon whose start floor the player can choose, up to the highest floor that the hero has reached.</summary>
public class FloorChooseWin : Window
{
    ScrollerController m_ScrollerController;
    TreeObject m_ScrollViewObj;
    PressButton m_FloorChooseBtn, m_okBtn, m_IsCloseButton;
    Label m_FloorChooseBtnText, m_Explanation;

    /// <summary>Data map of this dungeon.</summary>
    [Tunable("SpRewardMapID")] int ruinsTranscriptMapId { get; set; }

    static PlayerMainDate Main => PlayerMainDate.Instance;

    protected override void BindController() => TunableReader.Fill(this);

    protected override void AddListeners()
    {
        m_FloorChooseBtn.AddListener(() => m_ScrollViewObj.Active = true);
        m_IsCloseButton.AddListener(() => m_ScrollViewObj.Active = false);
        m_okBtn.AddListener(Enter);
    }

    /// <summary>The highest floor may have changed since the window was last open.</summary>
    protected override void OnPreOpen()
    {
        Main.LayerNumber = DungeonNuwaModel.Instance.GetChallengeFloor() - 1;
        m_Explanation.Text = Language.Get("Dungeon_FloorWords", MapConfig.Get(ruinsTranscriptMapId)?.Name);
    }

    protected override void OnActived()
    {
        m_ScrollerController.OnRefreshCell += OnRefreshCell;
        SelectFloor(Main.LayerNumber);
        m_ScrollerController.Refresh();
        for (int floor = 0; floor <= Main.LayerNumber; floor++) m_ScrollerController.AddCell(ScrollerDataType.Normal, floor);
        m_ScrollerController.Restart();
    }

    protected override void OnPreClose() => m_ScrollerController.OnRefreshCell -= OnRefreshCell;

    void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        var button = ((FloorChooseCell)cell).Button;
        button.FloorChooseText.Text = GetFloorName(cell.index);
        button.FloorChooseBtn.SetListener(() => SelectFloor(cell.index));
    }

    static string GetFloorName(int floor) => Language.Get("Z1814", Language.Get($"Num_CHS_{floor + 1}"));

    void SelectFloor(int floor)
    {
        Main.LayerNumberNow = floor;
        m_FloorChooseBtnText.Text = GetFloorName(floor);
        m_ScrollViewObj.Active = false;
    }

    void Enter()
    {
        if (PlayerDatas.Instance.extersion.bossState == 1) SysNotifyMgr.Instance.ShowTip("Boss_Leave");
        else DungeonModel.Instance.RequestChallangeDungeon(ruinsTranscriptMapId, Main.LayerNumberNow);
    }
}

/// <summary>A button for one floor.</summary>
public class FloorChooseButton : Component
{
    PressButton m_FloorChooseButton;
    Label m_FloorChooseText;

    public PressButton FloorChooseBtn => m_FloorChooseButton;
    public Label FloorChooseText => m_FloorChooseText;
}

public class FloorChooseCell : CellView
{
    public FloorChooseButton Button => Owner.Get<FloorChooseButton>()!;
}
