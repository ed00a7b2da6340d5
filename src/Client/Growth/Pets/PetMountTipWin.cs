using System.Collections;

namespace Vexal.UI;

/// <summary>Tip for an item that unlocks a pet or a mount, with its model and skills.</summary>
public class PetMountTipWin : Window
{
    public enum ShowType { None, Pet, Mount }

    const string WindowName = nameof(PetMountTipWin);
    const int PetUnlockItemType = ItemTypes.PetUnlock;

    UIRect m_Pivot;
    Picture? m_Label, Line;
    Label m_ItemName;
    /// <summary>For pets. Their attack and power are shown as at their highest class.</summary>
    Label m_Grown;
    TipBasePropertyWidget m_BaseProperty;
    TipPetMountSkillWidget m_PetMountSkill;
    TipAuctionTipWidget m_AuctionWidget;
    TipPetMountDescriptionWidget m_DescriptionWidget;
    TipBuyItemWidget m_BuyItemWidget;
    TipGetWayEntranceWidget m_GetWayEntranceWidget;
    TipGetWaysWidget m_GetWaysWidget;
    TipModelWidget m_Model;
    TipOperateButton?[] m_OperateButtons = [];
    PressButton m_Close;

    protected override void AddListeners() => m_Close.AddListener(CloseClick);
    protected override void OnPreOpen() { if (m_Pivot.IfAlive() is { } body) body.At.Scale = Vector3.Zero; }
    protected override void OnPreClose() => m_BuyItemWidget.IfAlive()?.Dispose();

    protected override void OnActived()
    {
        base.OnActived();
        StartRoutine(Fill());
    }

    IEnumerator Fill()
    {
        yield return null;
        yield return null;
        if (m_Pivot.IfAlive() is { } body) body.At.Scale = Vector3.One;
        if (ItemTipUtility.mainTipData is { } data && ItemConfig.Get(data.itemId) is { } row) Display(data, row);
    }

    void Display(ItemTipUtility.TipData data, ItemConfig row)
    {
        m_Label.SetActive(false);
        m_ItemName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor));
        m_BaseProperty.IfAlive()?.Display(data.petMountBaseProperty);
        bool isPet = row.Type == PetUnlockItemType;
        bool hasSkills = isPet && PetInfoConfig.Has(PetInfoConfig.GetItemUnLockPet(row.ID));
        Line.SetActive(hasSkills);
        m_PetMountSkill.SetActive(hasSkills);
        m_Grown.SetActive(isPet);
        if (isPet) m_PetMountSkill.IfAlive()?.Display((int)ShowType.Pet, row.ID);
        m_AuctionWidget.SetActive(false);
        m_DescriptionWidget.SetActive(!data.baseInfo.isAuction);
        m_DescriptionWidget.IfAlive()?.Display(row.ID);
        m_BuyItemWidget.SetActive(data.goodId > 0);
        if (data.goodId > 0) m_BuyItemWidget.IfAlive()?.Display(data.goodId);
        TipGetWaysWidget.ConnectButton(m_GetWayEntranceWidget, m_GetWaysWidget, data.getWay, WindowName, data.getWay.defaultUnfold);
        TipOperateButton.BindAll(m_OperateButtons, WindowName, data);
        if (isPet) ShowPet(PetInfoConfig.GetItemUnLockPet(row.ID)); else ShowMount(HorseConfig.GetItemUnLockHorse(row.ID));
    }

    void ShowPet(int id)
    {
        m_Model.SetActive(PetInfoConfig.Has(id));
        if (PetInfoConfig.Get(id) is not { } pet) return;
        m_Model.IfAlive()?.Display(id, ModelShowType.Pet, pet.ShowFightPower);
        m_Grown.Write(Language.Get("Companion_AtClass", pet.MaxRank));
    }

    void ShowMount(int id)
    {
        m_Model.SetActive(HorseConfig.Has(id));
        if (HorseConfig.Get(id) is { } mount)
            m_Model.IfAlive()?.Display(mount.Model, ModelShowType.Mount, MountModel.Instance.GetMountSkinFightPower(id));
    }
}
