using System.Collections;

/// <summary>An item of a <see cref="CyclicScroll"/>. It is reused for different elements.</summary>
public abstract class ScrollItem : Component
{
    Action<int>? luaDisplay;
    Action? luaDispose;

    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

    public virtual void Display(object _data) => Owner.Active = true;
    /// <summary>Called when the item's element is no longer visible.</summary>
    public virtual void Dispose() { }
    /// <summary>Plays the item's entrance animation, if items appear one by one.</summary>
    public virtual void OpeningShow() { }

    [PublicApi]
    public void LuaRegister(Action<int>? displayCallBack, Action? disposeCallBack) => (luaDisplay, luaDispose) = (displayCallBack, disposeCallBack);
    public void LuaDisplay(int index) => luaDisplay?.Invoke(index);
    public void LuaDispose() => luaDispose?.Invoke();
}

/// <summary>
/// A list that shows any number of elements with few items. An item that leaves the visible area at one end is reused at the other end for the
/// next element.
/// </summary>
public partial class CyclicScroll : Component
{
    public enum Align { Left, Right, Top, Bottom }

    [Serializable]
    public struct BoundOffset
    {
        public float left, right, top, bottom;
    }

    UIRect? m_Content;
    BoundOffset m_BoundOffset;
    Vector2 m_CellSize = new(100, 100), m_Spacing;
    Align m_Align = Align.Top;
    bool m_ElasticityOn = true;
    /// <summary>True to centre the elements if they don't fill the visible area.</summary>
    bool m_FewInMiddle;
    float m_Elasticity = 0.1f, m_DecelerationRate = 0.135f;
    /// <summary>The prefab from which missing items are created.</summary>
    string m_ChildPrefabName = "", m_ChildDisplayName = "";
    int m_ChildCount = 5;

    protected IList? datas;
    /// <summary>The items for elements <see cref="preIndex"/> to <see cref="hostIndex"/>, in this order.</summary>
    protected readonly List<ScrollItem> infiniteItems = [];
    /// <summary>True if the items should appear one by one when the list becomes active.</summary>
    bool showsOneByOne;

    public UIRect? content => m_Content.IfAlive();
    public Vector2 cellSize => m_CellSize;
    public Vector2 spacing => m_Spacing;
    public Align align => m_Align;
    public bool elasticityOn => m_ElasticityOn;
    public float elasticity => m_Elasticity;
    public float decelerationRate => m_DecelerationRate;
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();
    /// <summary>Index of the first element that has an item; <see cref="hostIndex"/> is the last one.</summary>
    public int preIndex { get; private set; }
    public int hostIndex { get; private set; }
    public int dataCount => datas?.Count ?? 0;
    public bool moveNextable => hostIndex < dataCount - 1;
    public bool moveLastable => preIndex > 0;

    protected bool IsHorizontal => m_Align is Align.Left or Align.Right;
    /// <summary>Unit vector from one element to the next.</summary>
    Vector2 ScrollDirection => m_Align switch { Align.Left => new(1, 0), Align.Right => new(-1, 0), Align.Top => new(0, -1), _ => new(0, 1) };
    float GetLength(Vector2 size) => IsHorizontal ? size.X : size.Y;
    protected float CellLength => GetLength(m_CellSize);
    float ElementDistance => GetLength(m_CellSize + m_Spacing);
    float ViewLength => GetLength(rectTransform.Size);
    float StartMargin => m_Align switch { Align.Left => m_BoundOffset.left, Align.Right => m_BoundOffset.right, Align.Top => m_BoundOffset.top, _ =>
        m_BoundOffset.bottom };
    float EndMargin => m_Align switch { Align.Left => m_BoundOffset.right, Align.Right => m_BoundOffset.left, Align.Top => m_BoundOffset.bottom, _ =>
        m_BoundOffset.top };
    /// <summary>Distance from the start of the list to the start of the element.</summary>
    float GetElementStart(int index) =>
        StartMargin + index * ElementDistance + (m_FewInMiddle ? MathF.Max(0, (ViewLength - LengthOf(dataCount)) / 2) : 0);
    protected float LengthOf(int elements) => StartMargin + EndMargin + elements * ElementDistance - GetLength(m_Spacing);
    /// <summary>The largest possible scroll position.</summary>
    float MaxScrollPosition => dataCount == 0 ? 0 : MathF.Max(0, LengthOf(dataCount) - ViewLength);

    public virtual void Init<T>(List<T>? _datas, bool _stepByStep = false)
    {
        if (_datas is null) { Owner.Active = false; return; }
        datas = _datas;
        ReArrange();
        FillBatchData(0);
        if (_stepByStep) foreach (var item in infiniteItems) item.Owner.Active = false;
        Owner.Active = true;
        StopRoutines();
        showsOneByOne = _stepByStep;
        if (Owner.IsActiveInTree) StartEntrance();
    }

    /// <summary>Starts the entrance animation, because windows fill their lists before they are active.</summary>
    protected override void OnEnabled() => StartEntrance();

    void StartEntrance()
    {
        if (showsOneByOne) StartRoutine(Co_StepByStepAppear());
        showsOneByOne = false;
    }

    /// <summary>Shows the new state of the visible elements. The list keeps its scroll position.</summary>
    public void RefreshVisible() { for (int i = preIndex; i <= hostIndex && i < dataCount; i++) Show(infiniteItems[i - preIndex], i); }

    /// <summary>Shows a list that has changed. While the player looks at it, it keeps its scroll position, unless it has become too short.</summary>
    public void Refill<T>(List<T> _datas)
    {
        float position = Owner.IsActiveInTree ? ScrollPosition : 0;
        Init(_datas);
        ScrollTo(Math.Clamp(position, 0, MaxScrollPosition));
    }

    [PublicApi] public void LuaInit(int[] indexs, bool stepByStep) => Init(indexs.ToList(), stepByStep);

    /// <summary>Creates missing items and places all of them.</summary>
    public virtual void ReArrange()
    {
        (velocity, autoLerp) = (0, false);
        if (content is not { } holder) { DebugEx.Log("Content 不能为空！"); return; }
        // At least as many items as can be partly visible, even if the layout asks for fewer.
        int itemCount = Math.Max(m_ChildCount, (int)MathF.Ceiling(ViewLength / MathF.Max(1, ElementDistance)) + 1);
        for (int missing = itemCount - holder.Owner.FindAllBelow<ScrollItem>(true).Count; missing > 0 && m_ChildPrefabName != ""; missing--)
        {
            if (UIUtility.CreateWidget(m_ChildPrefabName, m_ChildDisplayName) is not { } made) break;
            made.At.SetParentEx(holder.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        }
        Vector2 middle = new(.5f, .5f), start = middle - ScrollDirection / 2;
        holder.Pivot = middle;
        holder.Stretch();
        infiniteItems.Clear();
        foreach (var child in holder.At.ChildList)
        {
            if (child.Owner.Get<ScrollItem>() is not { } item) continue;
            var box = item.rectTransform;
            box.AnchorMin = start;
            box.AnchorMax = start;
            box.Pivot = middle;
            box.SizeDelta = m_CellSize;
            infiniteItems.Add(item);
        }
    }

    void PositionItem(ScrollItem item, int index) => item.rectTransform.Anchored = ScrollDirection * (GetElementStart(index) + CellLength / 2);

    void FillBatchData(int start)
    {
        int shown = Math.Min(infiniteItems.Count, dataCount);
        preIndex = Math.Clamp(start, 0, dataCount - shown);
        hostIndex = preIndex + shown - 1;
        for (int i = 0; i < infiniteItems.Count; i++)
        {
            PositionItem(infiniteItems[i], preIndex + i);
            if (i < shown) Show(infiniteItems[i], preIndex + i);
            else { infiniteItems[i].Owner.Active = false; Clear(infiniteItems[i]); }
        }
    }

    void Show(ScrollItem item, int index)
    {
        item.Owner.Active = true;
        item.Display(datas![index]!);
        item.LuaDisplay(index);
    }

    static void Clear(ScrollItem item)
    {
        item.Dispose();
        item.LuaDispose();
    }

    IEnumerator Co_StepByStepAppear()
    {
        for (int i = 0; i < infiniteItems.Count && i < dataCount; i++)
        {
            infiniteItems[i].Owner.Active = true;
            infiniteItems[i].OpeningShow();
            yield return WaitingForSecondConst.WaitMS100;
        }
    }

    /// <summary>Call this when the window closes.</summary>
    public void Dispose()
    {
        velocity = 0;
        StopRoutines();
        foreach (var item in infiniteItems) item.Dispose();
    }

    [PublicApi] public void HideAll()
    {
        StopRoutines();
        foreach (var child in content?.At.ChildList ?? []) child.Owner.Active = false;
    }
}
