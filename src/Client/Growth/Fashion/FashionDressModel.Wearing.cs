namespace Vexal.UI;

// Fashion that the hero tries on in the window, and what is equipped when the window closes.
public partial class FashionDressModel
{
    readonly Dictionary<int, int> fashionDressSelectDict = [], fashionDressEquipDict = [];
    int m_SelectType = 1, m_SelectQuality;

    /// <summary>Fashion to select when the window opens, or 0 for none.</summary>
    public int jumpFashionDress { get; set; }
    /// <summary>Fashion shown in the details window.</summary>
    public int viewFashionDressId { get; private set; }

    public event Action? selectTypeRefresh, selectQualityRefresh;
    public event Action<int>? selectFashionDressRefresh, virtualEquipRefresh;

    public int selectType
    {
        get => m_SelectType;
        set
        {
            if (m_SelectType == value) return;
            m_SelectType = value;
            Signals.RaiseEach(selectTypeRefresh);
        }
    }

    public int selectQuality
    {
        get => m_SelectQuality;
        set
        {
            if (m_SelectQuality == value) return;
            m_SelectQuality = value;
            Signals.RaiseEach(selectQualityRefresh);
        }
    }

    /// <summary>Fashion that the preview shows for a type.</summary>
    public int GetSelectFashionDress(int type) => fashionDressSelectDict.GetValueOrDefault(type);
    public void SetSelectFashionDress(int type, int id)
    {
        fashionDressSelectDict[type] = id;
        Signals.RaiseEach(selectFashionDressRefresh, type);
    }

    /// <summary>Fashion that will be equipped for this type when the window closes.</summary>
    public int GetVirtualEquipFashionDress(int type) => fashionDressEquipDict.GetValueOrDefault(type);
    public void SetVirtualEquipFashionDress(int type, int id)
    {
        fashionDressEquipDict[type] = id;
        Signals.RaiseEach(virtualEquipRefresh, type);
    }

    public void ViewFashionDressDetails(int id)
    {
        viewFashionDressId = id;
        WindowCenter.Instance.Open("FashionDetailsWin");
    }

    /// <summary>
    /// Keeps newly unlocked fashion selected, so that the next press of the button raises the same piece. The hero will wear it if nothing else of
    /// that type is chosen.
    /// </summary>
    void SelectUnlocked(int id)
    {
        if (!serverInited || !WindowCenter.Instance.IsOpen("FashionDressWin") || !TryGetFashionDress(id, out var dress)
            || dress.fashionDressType != selectType) return;
        if (GetVirtualEquipFashionDress(selectType) == 0) SetVirtualEquipFashionDress(selectType, id);
        SetSelectFashionDress(selectType, id);
    }

    /// <summary>Fashion that the hero currently wears, or 0 for none.</summary>
    public int GetFashionDressEquipId(int type) => fashionTypeMapPlaceDict.TryGetValue(type, out int place)
        && Packs.GetItemByIndex(PackType.Equip, EquipPlaceMapConfig.GetServerPlace(0, place)) is { } worn
        && TryGetFashionDresses(type, out var dresses)
        ? dresses.Find(id => fashionDressDict[id].GetEquipItemId(0) == worn.itemId) : 0;

    /// <summary>Sends the equip requests for everything that the player changed.</summary>
    public void TryEquip()
    {
        foreach (var (type, chosen) in fashionDressEquipDict)
        {
            int worn = GetFashionDressEquipId(type), place = EquipPlaceMapConfig.GetServerPlace(0, fashionTypeMapPlaceDict.GetValueOrDefault(type));
            if (chosen != 0 && chosen != worn && IsFashionDressUnlock(chosen)) SendEquipPackage((int)PackType.InterimPack, chosen,
                (int)PackType.Equip, place);
            else if (chosen == 0 && worn != 0) SendEquipPackage((int)PackType.Equip, place, (int)PackType.InterimPack, 0);
        }
    }

    public void SendEquipPackage(int srcpackType, int scrIndex, int destpackType, int destIndex) =>
        GameNetSystem.Instance.SendInfo(new C073D_tagCPackItemExchange
    {
        SrcBackpack = (byte)srcpackType, SrcIndex = (ushort)scrIndex, DesBackPack = (byte)destpackType, DestIndex = (ushort)destIndex,
    });
}
