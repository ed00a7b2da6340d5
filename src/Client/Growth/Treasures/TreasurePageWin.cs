namespace Vexal.UI;

/// <summary>Base class of the windows with a treasure's details. They are shown above <see cref="TreasureBaseWin"/>.</summary>
public abstract class TreasurePageWin : Window
{
    PressButton? m_Back;

    protected static TreasureModel Model => TreasureModel.Instance;

    protected override void AddListeners() => m_Back.AddListener(CloseTreasure);

    protected static void CloseTreasure() => WindowCenter.Instance.Get<TreasureBaseWin>()?.CloseClick();

    protected override void OnActived()
    {
        base.OnActived();
        Model.treasureSelectedEvent += OnSelected;
        Display(isNew: true);
    }

    void OnSelected(int treasure) => Display(isNew: false);

    /// <param name="isNew">Whether the window was just opened. Its elements then slide in.</param>
    protected abstract void Display(bool isNew);

    protected override void OnPreClose() => Model.treasureSelectedEvent -= OnSelected;

    /// <summary>Shows attributes, as far as there are lines.</summary>
    protected static void Write(PropertyBehaviour?[] lines, IReadOnlyDictionary<int, int> attributes)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            lines[i].SetActive(i < attributes.Count);
            if (i < attributes.Count) lines[i].IfAlive()?.DisplayUpper(attributes.ElementAt(i).Key, attributes.ElementAt(i).Value);
        }
    }
}
