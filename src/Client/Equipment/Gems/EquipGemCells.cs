namespace Vexal.UI;

// Cells of the window that lists the options for a gem socket.

/// <summary>Option to upgrade the gem in the socket.</summary>
public class EquipGemLevelUpCell : CellView
{
    ItemBehaviour m_Item;
    Label m_UpRemind, m_Cost;
    RedpointBehaviour m_Redpoint;

    public void Display(int equipGem)
    {
        var model = EquipGemModel.Instance;
        var next = model.GetNextLevelConfig(equipGem);
        if (next is not null) m_Item.IfAlive()?.SetItem(next.ID, 1);
        m_Cost.SetActive(next is not null);
        if (next is not null)
            m_Cost.Write(Language.Get("Gem_RaiseCost", EquipGemLevelUpWin.Describe(model.GetComposeNeedGemList(next.ID, equipGem))));
        m_UpRemind.Write(FindNextAttribute(equipGem) is var (level, name) ? Language.Get("GemNewAttr", level, name)
            : Language.Get("GemPropertyUpper", ItemConfig.Get(equipGem) is { } gem ? EquipGemWin.Describe(gem) : "", next is null ? ""
                : EquipGemWin.Describe(next)));
        if (m_Redpoint.IfAlive() is { } point)
            point.redpointId = model.TryGetRedpoint(EquipGemSelectWin.equipLevel, EquipGemSelectWin.equipPlace, out var points)
                ? points!.GetComposeRedpoint(EquipGemSelectWin.equipHole)?.id ?? 0 : 0;
    }

    /// <summary>The next gem level that adds a new attribute.</summary>
    static (int Level, string Name)? FindNextAttribute(int equipGem)
    {
        if (ItemConfig.Get(equipGem) is not { } gem || !EquipGemModel.Instance.TryGetGemType(gem.EffectValueA1, out var gemType)) return null;
        var now = EquipGemWin.GetAttributes(gem);
        for (int level = gem.EffectValueB1 + 1; level <= gemType.maxLevel; level++)
        {
            if (ItemConfig.GetGemDataByLevelAndType(level, gem.EffectValueA1) is not { } higher) continue;
            int added = EquipGemWin.GetAttributes(higher).Where((one, i) => one.x != 0 && now[i].x == 0).Select(static one => one.x).FirstOrDefault();
            if (added != 0) return PlayerPropertyConfig.Get(added) is { } property ? (level, property.Name) : null;
        }
        return null;
    }
}

/// <summary>A gem in the bag that fits into the socket.</summary>
public class EquipGemItemCell : CellView
{
    ItemBehaviour m_Item;
    Label m_ItemName, m_Propertys;
    Picture m_Redpoint;

    public void Display(string guid, bool red)
    {
        if (PackModel.Instance.GetItemByGuid(guid) is not { config: { } gem } item) return;
        m_Item.IfAlive()?.SetItem(gem.ID, item.count);
        m_ItemName.Write(gem.ItemName, UIHelper.GetUIColor(gem.ItemColor, true));
        m_Propertys.Write(EquipGemWin.Describe(gem));
        m_Redpoint.SetActive(red);
    }
}

/// <summary>Option to buy gems of this type in the store.</summary>
public class EquipGemShopCell : CellView
{
    ItemBehaviour m_Item;
    Label m_Description;

    public void Display(int type)
    {
        if (ItemConfig.GetGemDataByLevelAndType(1, type) is not { } gem) return;
        m_Item.IfAlive()?.SetItem(gem.ID, 1);
        if (EquipGemModel.Instance.TryGetGemType(type, out var gemType)) m_Description.Write(gemType.description);
    }
}

/// <summary>Link to an activity that gives gems of this type.</summary>
public class EquipGemGetWayCell : CellView
{
    Picture m_ItemIcon;
    Label m_Description, m_GetWay;

    public void Display(int type, int getWay)
    {
        m_ItemIcon.SetSprite(ItemConfig.GetGemDataByLevelAndType(1, type)?.IconKey ?? "");
        m_GetWay.Write(Language.Get("Gem_Way", GetItemWaysConfig.Get(getWay)?.name));
        m_Description.Write(EquipGemModel.Instance.TryGetGemType(type, out var gemType) ? gemType.description : "");
    }
}

/// <summary>A gem of the highest level. The player can show it to others in the chat.</summary>
public class EquipGemFlauntCell : CellView
{
    PressButton m_GemFlauntBtn;
    ItemBehaviour m_Item;
    int itemId;

    protected override void OnCreated() => m_GemFlauntBtn.AddListener(GemFlaunt);

    public void Display(int equipGem)
    {
        itemId = equipGem;
        m_Item.IfAlive()?.SetItem(equipGem, 1);
    }

    void GemFlaunt()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.Close<EquipFrameWin>();
        WindowCenter.Instance.Close<EquipGemSelectWin>();
        var chat = ChatCtrl.Inst;
        (chat.presentChatType, chat.openFromGem) = (ChatInfoType.World, true);
        (chat.flauntGemId, chat.flauntGemBind) = (itemId, false);
        WindowCenter.Instance.Open<MainInterfaceWin>();
        MainScreenButton.OpenWindow("ChatWin");
    }
}
