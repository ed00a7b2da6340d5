namespace Vexal.UI;

/// <summary>
/// A daily package as a tab, for layouts that show one package at a time. The current layout shows all packages side by side and doesn't use it.
/// </summary>
public class DayPackageItemCell : CellView
{
    DayPackageItemBehaviour m_LimitedTimePackage;

    [PublicApi] public void Display(int index) => m_LimitedTimePackage.Display(index);
}

/// <summary>The tab of a daily package: its price, or that it is free. A press selects the package.</summary>
public class DayPackageItemBehaviour : Component
{
    const int None = -1;

    TreeObject m_ContainerOpen, m_ContainerClose, m_OpenFree, m_CloseFree, m_OpenRedpoint, m_CloseRedpoint;
    Label m_MoneyOpen, m_MoneyClose;
    PressButton m_Select;
    int selectIndex = None;

    static DayPackageItemClassModel Model => DayPackageItemClassModel.Instance;

    protected override void OnCreated() => m_Select.SetListener(() => { if (selectIndex != None) Model.selectIndex = selectIndex; });

    protected override void OnEnabled()
    {
        Model.selectUpdate += ShowSelection;
        Model.onDayGoodsUpdate += ShowRedpoint;
    }

    protected override void OnDisabled()
    {
        Model.selectUpdate -= ShowSelection;
        Model.onDayGoodsUpdate -= ShowRedpoint;
    }

    public void Display(int index)
    {
        selectIndex = index;
        if (index >= Model.recordIDs.Count) return;
        int price = Model.GetDayGift(index).money;
        (m_OpenFree.Active, m_CloseFree.Active) = (price == 0, price == 0);
        m_MoneyOpen.Text = m_MoneyClose.Text = price == 0 ? "" : Language.Get("PayMoneyNum", GiftPackageCard.FormatPrice(price));
        ShowRedpoint();
        ShowSelection(Model.selectIndex);
    }

    /// <summary>The first package is free. Its tab has a dot until the hero has taken it.</summary>
    void ShowRedpoint()
    {
        bool isLit = selectIndex == 0 && Model.recordIDs.Count > 0 && Model.GetDayGift(0).getCount < 1;
        (m_OpenRedpoint.Active, m_CloseRedpoint.Active) = (isLit, isLit);
    }

    void ShowSelection(int selected) => (m_ContainerOpen.Active, m_ContainerClose.Active) = (selected == selectIndex, selected != selectIndex);
}
