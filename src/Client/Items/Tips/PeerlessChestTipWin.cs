using System.Collections;

namespace Vexal.UI;

/// <summary>Details of a valuable chest, with the best item in it shown beside them.</summary>
public class PeerlessChestTipWin : Window
{
    PressButton m_Close1, m_Close2;
    ItemWidget m_ItemGroup;
    SpiritWeaponWidget m_SpiritWeaponGroup;

    protected override void AddListeners()
    {
        m_Close1.AddListener(CloseClick);
        m_Close2.AddListener(CloseClick);
    }

    protected override void OnPreOpen() => At.Scale = Vector3.Zero;

    protected override void OnActived()
    {
        base.OnActived();
        StartRoutine(Co_DelayOneFrame());
    }

    IEnumerator Co_DelayOneFrame()
    {
        At.Scale = Vector3.Zero;
        m_ItemGroup.IfAlive()?.Display();
        // A chest without equipment is shown alone.
        m_SpiritWeaponGroup.SetActive(ItemTipUtility.secondaryData is not null);
        if (ItemTipUtility.secondaryData is { } inside) m_SpiritWeaponGroup.IfAlive()?.Display(inside);
        yield return null;
        yield return null;
        At.Scale = Vector3.One;
    }

    protected override void OnPreClose() => StopRoutines();

    public class ItemWidget : Component
    {
        TipItemBaseInfoWidget? m_BaseInfoWidget;
        TipItemDescriptionWidget? m_DescriptionWidget;

        public void Display()
        {
            if (ItemTipUtility.mainTipData is not { } chest) return;
            m_BaseInfoWidget.IfAlive()?.Display(chest.baseInfo);
            m_DescriptionWidget.IfAlive()?.Display(chest.itemId);
            m_DescriptionWidget.IfAlive()?.DisplayUseState(PackModel.Instance.GetItemUsedTimesToday(chest.itemId),
                ItemConfig.Get(chest.itemId)?.MaxSkillCnt ?? 0);
        }
    }

    public class SpiritWeaponWidget : Component
    {
        TipEquipBaseInfoWidget? m_BaseInfoWidget;
        TipBasePropertyWidget? m_BasePropertyWidget;
        TipSpiritWeaponPropertyWidget? m_SpiritWeaponPropertyWidget;
        TipItemDescriptionWidget? m_DescriptionWidget;
        TipJobAndPlaceWidget? m_JobAndPlaceWidget;

        public void Display(ItemTipUtility.TipData data)
        {
            m_BaseInfoWidget.IfAlive()?.Display(data.baseInfo);
            SpiritWeaponTipWin.DisplayProperties(data, m_BasePropertyWidget, m_SpiritWeaponPropertyWidget);
            m_DescriptionWidget.IfAlive()?.Display(data.itemId);
            m_JobAndPlaceWidget.IfAlive()?.Display(data.itemId);
        }
    }
}
