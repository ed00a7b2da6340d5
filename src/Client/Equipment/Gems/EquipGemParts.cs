namespace Vexal.UI;

/// <summary>One gem socket: locked, empty or with a gem.</summary>
public class EquipGemHoleBehaviour : Component
{
    UIRect m_ContainerUnOpen, m_ContainerOpened, m_ContainerInlay, m_ContainerUnInlay;
    Picture m_ItemBackground, m_ItemIcon, m_SelectImg;
    Label m_ItemName, m_OpenCondition, m_GemType;
    UIEffect m_Mosaic;
    PressButton m_Inlaid;
    RedpointBehaviour m_Redpoint;

    static EquipGemModel Model => EquipGemModel.Instance;

    public void DisplayEquipGem(int level, int place, int hole)
    {
        bool isOpen = Model.IsEquipGemHoleOpen(level, place, hole);
        m_ContainerOpened.SetActive(isOpen);
        m_ContainerUnOpen.SetActive(!isOpen);
        m_SelectImg.SetActive(hole == Model.SelectHoleIndex);
        m_Inlaid.RemoveAllListeners();
        int shown = isOpen && Model.TryGetRedpoint(level, place, out var points) ? points!.GetHoleRedpoint(hole)?.id ?? 0 : 0;
        if (m_Redpoint.IfAlive() is { } point) point.redpointId = shown;
        if (!isOpen) { DisplayOpenCondition(hole); return; }
        m_Inlaid.SetListener(() => Inlay(level, place, hole));
        bool hasGem = Model.TryGetEquipGem(level, place, hole, out int gem);
        m_ContainerInlay.SetActive(hasGem);
        m_ContainerUnInlay.SetActive(!hasGem);
        if (hasGem) DisplayGemBase(gem); else DisplayGemType(place);
    }

    public void DisplayOpenCondition(int hole)
    {
        if (Model.TryGetGemHoleCondition(hole, out var condition))
            m_OpenCondition.Write(condition.vipLevel != 0 ? Language.Get("GemHole04Unlock", condition.vipLevel)
                : Language.Get("L1075", condition.equipStar));
    }

    public void DisplayGemBase(int equipGem)
    {
        if (ItemConfig.Get(equipGem) is not { } gem) return;
        UIHelper.SetItemBackGround(m_ItemBackground, gem.ItemColor, gem.QualityEchoType);
        m_ItemIcon.SetSprite(gem.IconKey);
        m_ItemName.Write(gem.ItemName);
    }

    public void DisplayGemType(int place) =>
        m_GemType.Write(Model.TryGetGemTypes(place, out var types)
            ? types!.Select(static type => Model.TryGetGemType(type, out var gemType) ? gemType.description : "") : []);

    public void DisplayLevelUp(bool show) { if (show) m_Mosaic.IfAlive()?.Play(); else m_Mosaic.IfAlive()?.StopImediatly(); }

    void Inlay(int level, int place, int hole)
    {
        // A press on the gem that is already selected opens the list of options.
        if (!Model.TryGetEquipGem(level, place, hole, out _) || Model.SelectHoleIndex == hole) EquipGemSelectWin.Show(level, place, hole);
        Model.SelectHoleIndex = hole;
    }
}

/// <summary>One attribute of a gem, with its value now and after an upgrade.</summary>
public class EquipGemPro : Component
{
    Picture m_Arrow, m_NewImg;
    Label m_Pro1, m_Pro2;

    public void DisplayGemName(ItemConfig gem)
    {
        m_NewImg.SetActive(false);
        m_Arrow.SetActive(gem.EffectValueC1 != 0);
        m_Pro1.Write($"{gem.ItemName}, {Language.Get("Z1024", gem.EffectValueB1)}");
        m_Pro2.Write(gem.EffectValueC1 != 0 ? Language.Get("Z1024", gem.EffectValueB1 + 1) : $"({Language.Get("L1055")})");
    }

    public void DisplayPro(int property, int value, int nextValue)
    {
        m_NewImg.SetActive(value == 0);
        m_Arrow.SetActive(nextValue != 0);
        m_Pro1.Write($"{GetPropertyName(property)} +{PlayerPropertyConfig.GetValueDescription(new(property, value))}");
        m_Pro2.Write(nextValue == 0 ? "" : $"+{PlayerPropertyConfig.GetValueDescription(new(property, nextValue))}");
    }

    public static string GetPropertyName(int property) => PlayerPropertyConfig.Get(property)?.Name ?? "";
}

/// <summary>Small icon of a gem in the equipment list.</summary>
public class TinyGem : Component
{
    Picture m_Icon;
    Label m_GemLV;

    public void Set(int itemId)
    {
        var gem = ItemConfig.Get(itemId);
        m_Icon.SetActive(gem is not null);
        m_GemLV.SetActive(gem is not null);
        if (gem is null) return;
        m_Icon.SetSprite($"GemTypeMini_{gem.EffectValueA1}");
        m_GemLV.Write($"{gem.EffectValueB1}");
    }
}

/// <summary>One material for the next gem level.</summary>
public class EquipGemCostCell : CellView
{
    ItemBehaviour m_Item;
    Label m_Count;

    public void Display(int item, int[] counts)
    {
        m_Item.IfAlive()?.SetItem(item, 1);
        m_Count.Write($"{counts[0]} / {counts[1]}", UIHelper.GetUIColor(counts[0] < counts[1] ? TextColType.Red : TextColType.Green, true));
    }
}

/// <summary>One slot of the selected set in the list, with its gems.</summary>
public class EquipGemSelectBehaviour : CellView
{
    UIRect m_ContainerEquip, m_ContainerUnEquip, m_ContainerSelect;
    Label m_EquipPlaceName, m_EquipStar, m_ItemName;
    ItemCell m_Item;
    TinyGem?[] m_TinyGems = [];
    PressButton m_Select;
    RedpointBehaviour m_Redpoint;

    public void Display(int level, int place)
    {
        var model = EquipGemModel.Instance;
        var item = PackModel.Instance.GetItemByGuid(EquipModel.Instance.GetEquip(new(level, place)));
        m_ContainerEquip.SetActive(item is not null);
        m_ContainerUnEquip.SetActive(item is null);
        m_ContainerSelect.SetActive(model.selectEquipPlace == place);
        m_Select.SetListener(() => model.selectEquipPlace = place);
        if (m_Redpoint.IfAlive() is { } point) point.redpointId = item is not null && model.TryGetRedpoint(level, place, out var points)
            ? points!.repoint.id : 0;
        if (item is null) { m_EquipPlaceName.Write(Language.Get("L1076", UIHelper.GetEquipPlaceName(place))); return; }
        m_Item.IfAlive()?.Init(item);
        if (m_Item.IfAlive()?.button is { } button) button.Enabled = false;
        m_ItemName.Write(item.config!.ItemName, UIHelper.GetUIColor(item.config.ItemColor, true));
        int star = EquipModel.starModel.GetEquipStarLevel(new(level, place));
        m_EquipStar.Write(star == 0 ? "" : Language.Get("EquipStarLevel", star));
        for (int hole = 0; hole < m_TinyGems.Length; hole++)
        {
            bool isOpen = model.IsEquipGemHoleOpen(level, place, hole);
            m_TinyGems[hole].SetActive(isOpen);
            model.TryGetEquipGem(level, place, hole, out int gem);
            if (isOpen) m_TinyGems[hole].IfAlive()?.Set(gem);
        }
    }
}
