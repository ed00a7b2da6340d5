namespace Vexal.UI;

/// <summary>Cell with a soul from the pack, or with a kind of soul. Clicking it opens the tip.</summary>
public class GatherSoulItemBehaviour : Component
{
    TreeObject m_ContainerItem;
    ImageEx m_BackGround, m_Icon;
    TreeObject m_Best;
    Label? m_Level, m_Name, m_Count;
    PressButton m_Button;

    public VirtualItem displayItem { get; private set; }

    static GatheringSoulModel Model => GatheringSoulModel.Instance;

    protected override void OnCreated() => m_Button.SetListener(ShowTip);

    /// <summary>Shows a kind of soul. An id of 0 empties the cell.</summary>
    public void Display(int id, int level) => Show(id == 0 ? default : new(PackType.Deleted, id, 0, level));

    /// <summary>Shows the soul at this index of the pack. -1 empties the cell.</summary>
    public void Display(int index) => Show(GatheringSoulModel.GetPackSoul(index)?.DisplayItem ?? default);

    void Show(VirtualItem item)
    {
        displayItem = item;
        m_ContainerItem.Active = item.id != 0;
        if (ItemConfig.Get(item.id) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        UIHelper.SetItemBackGround(m_BackGround, row.ItemColor);
        m_Level.Write(row.Type is SoulRules.Soul or SoulRules.Core ? $"{item.level}" : "");
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Count.Write("");
        ShowBest();
    }

    /// <summary>Marks souls that would make the hero stronger if equipped now.</summary>
    public void ShowBest() => m_Best?.Active = displayItem.packType == PackType.GatherSoul && Model.topBestSoulIndexs.Contains(displayItem.index);

    /// <summary>Shows a count in place of the soul's level.</summary>
    /// <param name="requireCount">Number needed, or 0 if none is needed.</param>
    public void DisplayCount(int count, int requireCount)
    {
        m_Level.Write("");
        m_Count.Write(requireCount == 0 ? $"{count}"
            : UIHelper.AppendColor(count < requireCount ? TextColType.Red : TextColType.LightYellow, $"{count}", true) + $"/{requireCount}");
    }

    void ShowTip()
    {
        if (displayItem.packType == PackType.GatherSoul)
        {
            if (GatheringSoulModel.GetPackSoul(displayItem.index) is not null) ItemTipUtility.ShowGatherSoul(PackType.GatherSoul, displayItem.index);
        }
        else if (displayItem.id == 0) return;
        else if (ItemTipUtility.GetTipType(displayItem.id) == ItemTipUtility.TipType.GatherSoul)
            ItemTipUtility.ShowGatherSoul(displayItem.id, displayItem.level);
        else ItemTipUtility.Show(displayItem.id);
    }
}

/// <summary>Pulsing image. All images pulse in the same rhythm, independent of when they appeared.</summary>
public class CommonPulse : Component
{
    const double PeriodSeconds = 1.067;

    Picture? picture;

    protected override void OnLateStep()
    {
        picture = picture.IfAlive() ?? Get<Picture>();
        if (picture is not null)
            picture.Colour = picture.Colour.WithAlpha(0.65f + 0.35f * (float)Math.Cos(Clocks.ExactReal / PeriodSeconds * Math.Tau));
    }
}

/// <summary>One row of souls in the pack.</summary>
public class GatherSoulPackCell : CellView
{
    GatherSoulItemBehaviour[] m_GatherSoulItems;

    public void Display(IReadOnlyList<int> packIndexes)
    {
        for (int i = 0; i < m_GatherSoulItems.Length; i++)
        {
            int position = index * m_GatherSoulItems.Length + i;
            m_GatherSoulItems[i].Display(position < packIndexes.Count ? packIndexes[position] : -1);
        }
    }
}

/// <summary>A soul received in a dungeon. High qualities get an effect.</summary>
public class GatherSoulResultItemCell : CellView
{
    const int Purple = 3, Red = 5, QualityEffect = 1133;

    GatherSoulItemBehaviour m_Item;
    UIEffect m_QualityEffect;

    public void Display(int id, int count)
    {
        m_Item.Display(id, 1);
        m_Item.DisplayCount(count, 0);
        m_QualityEffect.StopImediatly();
        if (ItemConfig.Get(id) is not { ItemColor: >= Purple and <= Red and var quality }) return;
        m_QualityEffect.effect = QualityEffect + quality;
        m_QualityEffect.Play();
    }
}
