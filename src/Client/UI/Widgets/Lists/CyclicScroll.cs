namespace Vexal.UI;

/// <summary>One item of a <see cref="CyclicScroll"/>: shows whichever element it is given.</summary>
public abstract partial class ScrollItem : Component
{
    public virtual void Display(object _data) => Owner.Active = true;
    public virtual void Dispose() { }
}

/// <summary>A list of any length out of a few items.</summary>
public partial class CyclicScroll : Component
{
    Box m_Content;
    Vector2 m_CellSize = new(100), m_Spacing;
    string m_ChildPrefabName = "", m_ChildDisplayName = "";
    int m_ChildCount = 5;

    public void Init<T>(List<T> _datas, bool _stepByStep = false)
    {
        var items = m_Content.Owner.AllBelow<ScrollItem>(inactiveToo: true);
        while (items.Count < m_ChildCount && UIUtility.CreateWidget(m_ChildPrefabName, m_ChildDisplayName) is { } made)
        {
            made.At.SetParentEx(m_Content.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            items.Add(made.Get<ScrollItem>()!);
        }
        for (int i = 0; i < items.Count; i++)
        {
            var box = items[i].Owner.GetOrAdd<Box>();
            (box.AnchorMin, box.AnchorMax, box.Pivot, box.SizeDelta) = (new(.5f, 1), new(.5f, 1), new(.5f, 1), m_CellSize);
            box.Anchored = new(0, -i * (m_CellSize.Y + m_Spacing.Y));
            if (i < _datas.Count) items[i].Display(_datas[i]!); else items[i].Owner.Active = false;
        }
    }
}
