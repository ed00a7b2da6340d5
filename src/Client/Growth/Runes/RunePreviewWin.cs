namespace Vexal.UI;

/// <summary>Lists the runes that each tower floor unlocks. The list never changes, so it is filled only once.</summary>
public class RunePreviewWin : Window
{
    const int RunesPerRow = 4, PlainQuality = 1;

    ScrollerController m_Runes;
    /// <summary>Runes in rows of four. The last row of each floor is filled up with null.</summary>
    List<RuneConfig?>? towerLockRuneList;

    protected override void AddListeners() => m_Runes.OnRefreshCell += OnRefreshRunePreviewItem;

    protected override void OnPreOpen()
    {
        if (towerLockRuneList is not null) { m_Runes.JumpIndex(0); return; }
        towerLockRuneList = [];
        m_Runes.Refresh();
        foreach (var (floor, runes) in RuneConfig.GetAllTowerLockRune().OrderBy(static one => one.Key))
        {
            m_Runes.AddCell(ScrollerDataType.Header, floor);
            foreach (var row in runes.Where(static rune => ItemConfig.Get(rune.ID)?.ItemColor > PlainQuality).Chunk(RunesPerRow))
            {
                m_Runes.AddCell(ScrollerDataType.Normal, towerLockRuneList.Count / RunesPerRow);
                towerLockRuneList.AddRange([.. row, .. Enumerable.Repeat<RuneConfig?>(null, RunesPerRow - row.Length)]);
            }
        }
        m_Runes.Restart();
    }

    void OnRefreshRunePreviewItem(ScrollerDataType type, CellView cell)
    {
        if (cell is RunePreviewHeadCell head) head.runeTowerName.Text = cell.index == 0 ? Language.Get("L1062")
            : RuneTowerConfig.GetFloorTitle(cell.index);
        else if (cell is RunePreviewCell row)
            for (int i = 0; i < RunesPerRow; i++) row.Display(i, towerLockRuneList?.ElementAtOrDefault(cell.index * RunesPerRow + i)?.ID ?? 0);
    }
}

/// <summary>Heading with the tower floor.</summary>
public class RunePreviewHeadCell : CellView
{
    Label m_RuneTowerName;
    public Label runeTowerName => m_RuneTowerName;
}

/// <summary>One row with up to four unlocked runes.</summary>
public class RunePreviewCell : CellView
{
    RunePreviewData[] m_Runes;

    public void Display(int index, int id)
    {
        m_Runes[index].SetActive(id != 0);
        if (id != 0) m_Runes[index].Display(id);
    }
}

/// <summary>One rune in the row.</summary>
public class RunePreviewData : Component
{
    ImageEx m_Icon;
    Label m_Name;
    PressButton m_Info;

    public void Display(int id)
    {
        if (ItemConfig.Get(id) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        m_Name.Text = UIHelper.AppendColor(row.ItemColor, $"{row.ItemName} {Language.Get("Z1024", 1)}", true);
        m_Info.SetListener(() => ItemTipUtility.Show(id));
    }
}

/// <summary>Shows what the next rewarding tower floor unlocks: a category of runes, more holes or a recipe.</summary>
public class RunePreviewGroup : Component
{
    Label m_Title, m_CategoryText, m_CurrentHoles, m_NextHoles, m_ComposeText;
    TreeObject m_ContainerCategory, m_ContainerHole, m_ContainerCompose;
    RunePreviewBehaviour m_Category, m_Compose;

    static RuneTowerModel Tower => RuneTowerModel.Instance;

    public void Display(int selectedFloor, int nextUnLockFloor)
    {
        if (RuneTowerFloorConfig.Get(nextUnLockFloor) is not { } row) return;
        m_Title.Text = nextUnLockFloor == Tower.selectedFloor ? Language.Get("RuneTower10") : Language.Get("RuneTower11", row.Number);
        bool unlocksHole = row is { UnLockRune: < 1, UnLockHole: > 0 },
            unlocksRecipe = row is { UnLockRune: < 1, UnLockHole: < 1, UnLockCompose: > 0 };
        (m_ContainerCategory.Active, m_ContainerHole.Active, m_ContainerCompose.Active) =
            (!unlocksHole && !unlocksRecipe, unlocksHole, unlocksRecipe);
        if (unlocksHole)
        {
            int open = Tower.GetAccumulativeUnLockHoleCount(nextUnLockFloor);
            (m_CurrentHoles.Text, m_NextHoles.Text) = ($"{open - 1}", $"{open}");
        }
        else if (unlocksRecipe)
        {
            m_ComposeText.Text = Language.Get("RuneTower8", RuneText.GetCategory(row.UnLockCompose));
            m_Compose.Display(row.UnLockCompose);
        }
        else
        {
            m_CategoryText.Text = row.UnLockRune > 0 ? Language.Get("RuneTower3", RuneText.GetCategory(row.UnLockRune))
                : Language.Get("RuneTower13", RuneText.GetCategory(RuneTowerFloorConfig.Get(selectedFloor)?.RuneDrop ?? 0));
            m_Category.Display(row.UnLockRune > 0 ? row.UnLockRune : row.RuneDrop);
        }
    }
}

/// <summary>A rune icon. Clicking it opens the rune's tip.</summary>
public class RunePreviewBehaviour : Component
{
    ImageEx m_Icon;
    PressButton m_Info;
    public int runeId { get; private set; }

    protected override void OnCreated() => m_Info.SetListener(() => { if (RuneConfig.Has(runeId)) ItemTipUtility.Show(runeId); });

    public void Display(int runeId)
    {
        this.runeId = runeId;
        if (ItemConfig.Get(runeId) is { } row) m_Icon.SetSprite(row.IconKey);
    }
}
