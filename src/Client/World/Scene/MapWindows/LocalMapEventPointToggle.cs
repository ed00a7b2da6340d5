namespace Vexal.UI;

/// <summary>A hunting ground or NPC in the list beside the map. The boot button takes the hero there at once.</summary>
public partial class LocalMapEventPointToggle : ScrollItem
{
    const int FreeTransfer = 6;

    UIRect m_LayoutLeft, m_Selected, m_FlightGem, m_FlightBoots;
    PressButton m_Button, m_FlyBoot;
    Label m_Title, m_Description, m_FlightPrice;
    Picture m_MonsterType;
    FontColorSizeConfig m_FontColor;
    int m_EventId;

    static MapModel Maps => MapModel.Instance;
    static bool IsFlightFree => VipModel.Instance.GetVipPrivilegeCnt((VipPrivilegeType)FreeTransfer) > 0;
    static int OwnedBoots => PackModel.Instance.GetItemCountByID(PackType.Item, GeneralDefine.flyBootItemId, true);

    protected override void OnFirstFrame()
    {
        m_Button.SetListener(Select);
        m_FlyBoot.SetListener(Fly);
    }

    /// <summary>Resets the selection first, so that the event is raised even if the entry is already selected.</summary>
    void Select()
    {
        Maps.selectedMapEventPoint = -1;
        Maps.selectedMapEventPoint = m_EventId;
    }

    public override void Display(object _data)
    {
        base.Display(_data);
        m_EventId = (int)_data;
        int map = PlayerDatas.Instance.baseData.MapID;
        m_LayoutLeft.SetActive(!MapUtility.IsDungeon(map) && !GeneralDefine.neutralMaps.Contains(map));
        int boots = OwnedBoots;
        m_FlightGem.SetActive(!IsFlightFree && boots == 0);
        m_FlightBoots.SetActive(!IsFlightFree && boots > 0);
        m_FlightPrice.Text = IsFlightFree ? Language.Get("MapWin_Free") : boots > 0 ? $"{boots} / 1" : $"{GeneralDefine.teleportPrice}";
        if (MapEventPointConfig.Get(m_EventId) is not { } point || NPCConfig.Get(point.NPCID) is not { } npc) return;
        bool isTalker = npc.NPCType == (int)E_NpcType.Func;
        string levels = Language.Get("Z1024", point.LowLV) + (point.HighestLV == point.LowLV ? "" : $"-{point.HighestLV}");
        (m_Title.Text, m_Description.Text) = (npc.charName, isTalker ? point.NpcDescription : levels);
        m_MonsterType.SetActive(isTalker);
        Maps.selectMapEventPointEvent -= OnSelect;
        Maps.selectMapEventPointEvent += OnSelect;
        OnSelect(Maps.selectedMapEventPoint);
    }

    public override void Dispose()
    {
        base.Dispose();
        Maps.selectMapEventPointEvent -= OnSelect;
    }

    protected override void OnDestroyed() => Dispose();

    void OnSelect(int point)
    {
        bool isSelected = point == m_EventId;
        m_Selected.SetActive(isSelected);
        m_Title.Colour = m_Description.Colour = m_FontColor.GetColorSize(isSelected ? "Selected" : "Normal").color;
    }

    void Fly()
    {
        if (IsFlightFree || OwnedBoots > 0) { FlyThere(); return; }
        (FlyShoseConfirmwin.useEnvironment, FlyShoseConfirmwin.confirmCallBack) = (FlyShoseConfirmwin.UseEnvironment.LocalMap, FlyThere);
        WindowCenter.Instance.Open<FlyShoseConfirmwin>();
    }

    void FlyThere()
    {
        if (MapEventPointConfig.Get(m_EventId) is { } point)
            MapTransferUtility.Instance.MissionFlyTo(PlayerDatas.Instance.baseData.MapID, point.NPCID, MapTransferType.MissionTransport);
        LocalMapWin.CloseMapWindows();
    }
}
