/// <summary>Kinds of rows; each has a template of its own.</summary>
public enum ScrollerDataType { Header, Normal, Tail, Extra1, Extra2, Extra3 }

/// <summary>Free values that a window gives a row along.</summary>
public struct CellInfo(int infoInt1, int infoInt2, string infoStr1)
{
    public static readonly CellInfo Default = new(0, 0, "");
    public int infoInt1 = infoInt1, infoInt2 = infoInt2, infoInt3;
    public string infoStr1 = infoStr1;
    [Spare] public void SetInfo(int _val) => infoInt3 = _val;
}

/// <summary>One row as a window asked for it.</summary>
public record ScrollerData(ScrollerDataType type, int index, Action<CellView>? OnClick, CellInfo? info);

/// <summary>
/// A cell of a <see cref="ScrollerController"/>. It is filled anew whenever it comes into sight, for another row each time, so
/// whoever fills it sets every widget.
/// </summary>
public class CellView : ListCell
{
    const float PlainHeight = 100;

    public Action<CellView>? OnClick;
    public ScrollerDataType type;
    public CellInfo? info;
    [Kept] float? ownHeight;
    PressButton? m_btn;
    ScrollerUI? scrollerUI;

    public ScrollerController? controller { get; private set; }
    /// <summary>The number that the window gave the row.</summary>
    public int index { get => Index; set => Index = value; }

    /// <summary>Along the list, so in one that lies it is the width; without a value of its own that of the cell's box.</summary>
    public float height
    {
        get => ownHeight ?? (Get<Box>() is not { } box ? PlainHeight : Owner.Above<RecyclingList>(true) is { Upright: false } ? box.Width : box.Height);
        set => ownHeight = value;
    }

    /// <summary>Shows the row, if the cell leaves that to another component.</summary>
    public ScrollerUI? diplayCell => scrollerUI.Live() ?? (scrollerUI = Get<ScrollerUI>());

    protected override void OnFirstFrame()
    {
        m_btn = Get<PressButton>();
        m_btn?.Clicked.Add(OnBtnClick);
    }

    public void OnBtnClick() => OnClick?.Invoke(this);

    public void SetData(ScrollerData data, ScrollerDataType type, ScrollerController controller) =>
        (index, this.type, this.controller, OnClick, info) = (data.index, type, controller, data.OnClick, data.info);

    /// <summary>For rows with several places beside each other: each gets its thing of the whole list, and the last row may have empty ones.</summary>
    protected void FillPlaces<TPlace, T>(TPlace[] places, IReadOnlyList<T> all, Action<TPlace, T> show) where TPlace : Component
    {
        for (int i = 0; i < places.Length; i++)
        {
            int at = index * places.Length + i;
            places[i].SetActive(at < all.Count);
            if (at < all.Count) show(places[i], all[at]);
        }
    }

    public sealed override void Refresh() => RefreshCellView();

    public virtual void RefreshCellView()
    {
        controller.Live()?.Fill(this);
        RefreshUI();
    }

    public void RefreshUI() => diplayCell?.Refresh(this);
}

/// <summary>Shows a row in the cell on the same object.</summary>
public abstract class ScrollerUI : Component
{
    public ScrollerDataType type;
    public abstract void Refresh(CellView cell);
}

/// <summary>One way of sorting, in the list that opens below a <see cref="Vexal.UI.SortTable"/>.</summary>
public class SortCell : CellView
{
    Label? m_SortTypeTxt;
    public Label? sortTypeTxt => m_SortTypeTxt;
}
