namespace Vexal.UI;

/// <summary>What there is to say of a treasure, above <see cref="TreasureBaseWin"/>.</summary>
public abstract class TreasurePageWin : Window
{
    PressButton? m_Back;

    protected static TreasureModel Model => TreasureModel.Instance;

    protected override void AddListeners() => m_Back.AddListener(Back);

    protected static void Back() => WindowCenter.Instance.Get<TreasureBaseWin>()?.CloseClick();

    protected override void OnActived()
    {
        base.OnActived();
        Model.treasureSelectedEvent += OnSelected;
        Display(isNew: true);
    }

    void OnSelected(int treasure) => Display(isNew: false);

    /// <param name="isNew">The window has just opened: what belongs to the treasure comes in.</param>
    protected abstract void Display(bool isNew);

    protected override void OnPreClose() => Model.treasureSelectedEvent -= OnSelected;

    /// <summary>What a treasure or a fight for it gives, in as many lines as there are.</summary>
    protected static void Write(PropertyBehaviour?[] lines, IReadOnlyDictionary<int, int> gives)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            lines[i].SetActive(i < gives.Count);
            if (i < gives.Count) lines[i].Live()?.DisplayUpper(gives.ElementAt(i).Key, gives.ElementAt(i).Value);
        }
    }
}
