namespace Vexal.UI;

/// <summary>Lets the player choose how many elixirs of one kind the hero uses at once.</summary>
public class AlchemyDrugBatchUseWin : Window
{
    public static int itemId;

    ItemCell m_Item;
    Label m_ItemName, m_Number, m_About;
    SlideBar m_SplitSlider;
    PressButton? m_AddBtn, m_ReduceBtn, m_SplitBtn;

    int ChosenCount => (int)MathF.Ceiling(m_SplitSlider.IfAlive()?.Value ?? 1);

    protected override void AddListeners()
    {
        m_SplitSlider.IfAlive()?.AddListener(_ => m_Number.Write($"{ChosenCount}"));
        m_AddBtn.AddListener(() => Step(1));
        m_ReduceBtn.AddListener(() => Step(-1));
        m_SplitBtn.AddListener(() =>
        {
            AlchemyUseDrugCell.UseElixir(itemId, ChosenCount);
            CloseImmediately();
        });
    }

    void Step(int change)
    {
        if (m_SplitSlider.IfAlive() is { } bar) bar.Value = Math.Clamp(ChosenCount + change, (int)bar.Minimum, (int)bar.Maximum);
    }

    protected override void OnPreOpen()
    {
        int maxCount = AlchemyModel.GetHeldCount(itemId);
        if (AlchemyModel.Instance.TryGetAlchemyUseLimit(itemId, out var limit)) maxCount = Math.Min(maxCount, limit.GetUseLimit() - limit.eatTimes);
        m_Item.IfAlive()?.Init(new ItemCellModel(itemId, true, (ulong)Math.Max(0, maxCount)));
        if (ItemConfig.Get(itemId) is { } row)
        {
            m_ItemName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
            m_About.Write(row.Description);
        }
        if (m_SplitSlider.IfAlive() is { } bar) (bar.Minimum, bar.Maximum, bar.Value) = (1, Math.Max(1, maxCount), maxCount);
        m_Number.Write($"{ChosenCount}");
    }
}
