namespace Vexal.UI;

/// <summary>What came out of the kettle, and what the stove has learned by it.</summary>
public class AlchemyResultWin : Window
{
    internal static Item displayItem;
    internal static int lastLevel;
    internal static float lastProgress;

    RareItem[] m_Items = [];
    Label m_Text, m_Stove;
    SlideBar m_Bar;
    PressButton m_Close;

    static AlchemyModel Model => ModelCenter.Instance.GetModel<AlchemyModel>();

    protected override void AddListeners() => m_Close.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        bool worked = displayItem.count > 0;
        m_Items.ShowThings(worked ? [displayItem] : [], ThingCells.IsSpecial);
        m_Text.Text = Language.Get(worked ? "Alchemy_Worked" : "Alchemy_Failed");
        m_Stove.Text = Language.Get(Model.stoveLevel > lastLevel ? "Alchemy_StoveRose" : "Alchemy_StoveLevel", Model.stoveLevel);
        m_Bar.Value = Model.Progress;
    }
}
