/// <summary>Types of rows. Each can have its own cell template.</summary>
public enum ScrollerDataType { Header, Normal, Tail, Extra1, Extra2, Extra3 }

/// <summary>Additional values that a window can attach to a row.</summary>
public struct CellInfo(int infoInt1, int infoInt2, string infoStr1)
{
    public static readonly CellInfo Default = new(0, 0, "");
    public int infoInt1 = infoInt1, infoInt2 = infoInt2, infoInt3;
    public string infoStr1 = infoStr1;
    [PublicApi] public void SetInfo(int _val) => infoInt3 = _val;
}

/// <summary>A row as added by the window.</summary>
public record ScrollerData(ScrollerDataType type, int index, Action<CellView>? OnClick, CellInfo? info);

/// <summary>
/// A cell of a <see cref="ScrollerController"/>. Cells are reused for other rows when they scroll into view, so code that fills a cell must set
/// all its widgets.
/// </summary>
public class CellView : ListCell
{
    const float DefaultHeight = 100;

    public Action<CellView>? OnClick;
    public ScrollerDataType type;
    public CellInfo? info;
    [Kept] float? ownHeight;
    PressButton? m_btn;
    ScrollerUI? scrollerUI;
    /// <summary>True if the player has last seen a button here that claims a reward.</summary>
    bool hadReward;

    public ScrollerController? controller { get; private set; }
    /// <summary>The index that the window gave to the row.</summary>
    public int index { get => Index; set => Index = value; }

    /// <summary>Size along the list, so in a horizontal list it is the width. If it isn't set, the size of the cell's box is used.</summary>
    public float height
    {
        get => ownHeight ?? (Get<UIRect>() is not { } box ? DefaultHeight : Owner.FindAbove<RecyclingList>(true) is { Upright: false } ? box.Width
            : box.Height);
        set => ownHeight = value;
    }

    /// <summary>Component on the same object that fills the cell, if there is one.</summary>
    public ScrollerUI? diplayCell => scrollerUI.IfAlive() ?? (scrollerUI = Get<ScrollerUI>());

    protected override void OnFirstFrame()
    {
        m_btn = Get<PressButton>();
        m_btn?.Clicked.Add(OnBtnClick);
    }

    public void OnBtnClick() => OnClick?.Invoke(this);

    public void SetData(ScrollerData data, ScrollerDataType type, ScrollerController controller) =>
        (index, this.type, this.controller, OnClick, info) = (data.index, type, controller, data.OnClick, data.info);

    /// <summary>For rows with several elements side by side: shows the elements of this row. Unused places in the last row stay empty.</summary>
    protected void FillPlaces<TPlace, T>(TPlace[] places, IReadOnlyList<T> all, Action<TPlace, T> show) where TPlace : Component
    {
        for (int i = 0; i < places.Length; i++)
        {
            int at = index * places.Length + i;
            places[i].SetActive(at < all.Count);
            if (at < all.Count) show(places[i], all[at]);
        }
    }

    /// <summary>
    /// Rows with a button to claim a reward call this when they are filled. After a claim the list may be sorted again. If another button then takes
    /// the place of "Claim", a press just afterwards does nothing, because it would lead the player away. Rows that he has scrolled into view, or
    /// another page that he has opened, take his press at once.
    /// </summary>
    /// <param name="hasOtherButton">True if there is another button in the place of "Claim", for example "Go".</param>
    protected void ProtectClaim(bool hasReward, bool hasOtherButton)
    {
        if (hadReward && hasOtherButton && !Pointer.IsHandlingEvent) Pointer.IgnoreLatePress(Owner);
        hadReward = hasReward;
    }

    /// <summary>Called when the cell is reused for a row that comes into view, because the player has seen no button in its place.</summary>
    internal void ForgetReward() => hadReward = false;

    public sealed override void Refresh() => RefreshCellView();

    public virtual void RefreshCellView()
    {
        controller.IfAlive()?.Fill(this);
        RefreshUI();
    }

    public void RefreshUI() => diplayCell?.Refresh(this);
}

/// <summary>Fills the cell on the same object.</summary>
public abstract class ScrollerUI : Component
{
    public ScrollerDataType type;
    public abstract void Refresh(CellView cell);
}

/// <summary>One option in the list of a <see cref="Vexal.UI.SortTable"/>.</summary>
public class SortCell : CellView
{
    Label? m_SortTypeTxt;
    public Label? sortTypeTxt => m_SortTypeTxt;
}
