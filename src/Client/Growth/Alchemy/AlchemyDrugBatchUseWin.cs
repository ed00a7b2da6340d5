namespace Vexal.UI;

/// <summary>Lets the player choose how many elixirs of one kind the hero uses at once.</summary>
public class AlchemyDrugBatchUseWin : Window
{
    public static int itemId;

    ItemCell m_Item;
    Label m_ItemName, m_Number;
    SlideBar m_SplitSlider;
    PressButton? m_AddBtn, m_ReduceBtn, m_SplitBtn;

    int ChosenCount => (int)MathF.Ceiling(m_SplitSlider.OrNullIfDestroyed()?.Value ?? 1);

    protected override void AddListeners()
    {
        m_SplitSlider.OrNullIfDestroyed()?.AddListener(_ => m_Number.Write($"{ChosenCount}"));
        m_AddBtn.AddListener(() => Step(1));
        m_ReduceBtn.AddListener(() => Step(-1));
        m_SplitBtn.AddListener(() =>
        {
            AlchemyUseDrugCell.UseElixir(itemId, ChosenCount);
            CloseImmediately();
        });
    }

    void Step(int way) { if (m_SplitSlider.OrNullIfDestroyed() is { } bar) bar.Value = Math.Clamp(ChosenCount + way, (int)bar.Minimum, (int)bar.Maximum); }

    protected override void OnPreOpen()
    {
        int most = AlchemyModel.GetHeldCount(itemId);
        if (AlchemyModel.Instance.TryGetAlchemyUseLimit(itemId, out var limit)) most = Math.Min(most, limit.GetUseLimit() - limit.eatTimes);
        m_Item.OrNullIfDestroyed()?.Init(new ItemCellModel(itemId, true, (ulong)Math.Max(0, most)));
        if (ItemConfig.Get(itemId) is { } row) m_ItemName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        if (m_SplitSlider.OrNullIfDestroyed() is { } bar) (bar.Minimum, bar.Maximum, bar.Value) = (1, Math.Max(1, most), most);
        m_Number.Write($"{ChosenCount}");
    }
}
