namespace Vexal.UI;

/// <summary>The items that the hero has collected, by wave.</summary>
public class GatherSoulDungeonGetItemWin : Window
{
    internal const int WaveIndexFactor = 100;
    const float RowHeight = 82, LastRowHeight = 92;

    ScrollerController m_ScrollerControl;
    int m_LineCount = 5;

    static GatherSoulDungeonModel Model => GatherSoulDungeonBehaviour.Model;

    protected override void AddListeners() => m_ScrollerControl.OnGetDynamicSize += GetRowHeight;

    protected override void OnPreOpen()
    {
        Model.missionHelpUpdate += Fill;
        Fill();
    }

    protected override void OnPreClose() => Model.missionHelpUpdate -= Fill;

    static int GetRowCount(int wave, int line) => Model.TryGetDungeonItems(wave, out var items) ? (items.Count + line - 1) / line : 0;
    /// <summary>True for the last row of a wave. It has a line below it that separates the waves.</summary>
    internal static bool IsLast(int index, int line) => index / WaveIndexFactor < Model.mission.wheel
        && index % WaveIndexFactor == GetRowCount(index / WaveIndexFactor, line) - 1;

    void Fill()
    {
        m_ScrollerControl.Refresh();
        for (int wave = 1; wave <= Model.mission.wheel; wave++)
        {
            if (!Model.TryGetDungeonItems(wave, out _)) continue;
            m_ScrollerControl.AddCell(ScrollerDataType.Header, wave);
            for (int row = 0; row < GetRowCount(wave, m_LineCount); row++)
                m_ScrollerControl.AddCell(ScrollerDataType.Normal, wave * WaveIndexFactor + row);
        }
        m_ScrollerControl.Restart();
    }

    bool GetRowHeight(ScrollerDataType type, int index, out float size)
    {
        size = IsLast(index, m_LineCount) ? LastRowHeight : RowHeight;
        return type == ScrollerDataType.Normal;
    }
}

public class GatherSoulDungeonWeelCell : ScrollerUI
{
    Label m_Weel;

    public override void Refresh(CellView cell) => m_Weel.Text = Language.Get("GatherSoulDungeonDropTitle", Language.Get("Num_CHS_" + cell.index));
}

public class GatherSoulDungeonItemCell : ScrollerUI
{
    GatherSoulItemBehaviour[] m_Items = [];
    TreeObject m_Cutline;

    public override void Refresh(CellView cell)
    {
        const int rows = GatherSoulDungeonGetItemWin.WaveIndexFactor;
        GatherSoulDungeonBehaviour.Model.TryGetDungeonItems(cell.index / rows, out var items);
        int first = cell.index % rows * m_Items.Length;
        for (int i = 0; i < m_Items.Length; i++)
        {
            bool hasItem = first + i < (items?.Count ?? 0);
            m_Items[i].SetActive(hasItem);
            if (!hasItem) continue;
            m_Items[i].Display(items![first + i].ItemID, 1);
            m_Items[i].DisplayCount(items[first + i].Count, 0);
        }
        m_Cutline.Active = GatherSoulDungeonGetItemWin.IsLast(cell.index, m_Items.Length);
    }
}
