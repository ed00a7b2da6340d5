namespace Vexal.UI;

/// <summary>Public profile of another player, with buttons for his mounts, pets and equipment.</summary>
public class RoleParticularsWin : Window
{
    const string HorseWindow = "ViewHorseDetailWin", PetWindow = "ViewPetDetailWin";

    /// <summary>
    /// How the profile was requested: from the hero's own server or from the cross-server. The request for the equipment uses the same way.
    /// </summary>
    public static int viewType { get; set; } = -1;

    Label m_PlayerName, m_FightPower, m_FairyName;
    Picture m_RealmIcon;
    TexturePicture m_RawPlayer;
    PressButton? m_AddFriend, m_ViewHorse, m_ViewPet, m_ViewRealmEquip;

    static RoleParticularModel Model => RoleParticularModel.Instance;
    static OtherPlayerEquipModel EquipmentModel => OtherPlayerEquipModel.Instance;
    static FriendsModel Friends => FriendsModel.Instance;
    static RoleParticularModel.ViewPlayerData? ShownPlayer => Model.GetViewPlayerData(Model.viewPlayer);

    protected override void AddListeners()
    {
        m_AddFriend.AddListener(OnAddFriend);
        m_ViewHorse.AddListener(static () => { if (ShownPlayer is { rolePlusData.Horse: > 0 }) MainScreenButton.OpenWindow(HorseWindow); });
        m_ViewPet.AddListener(static () => { if (ShownPlayer is { rolePlusData.Pet: > 0 }) MainScreenButton.OpenWindow(PetWindow); });
        m_ViewRealmEquip.AddListener(ViewRealmEquip);
    }

    protected override void OnPreOpen()
    {
        WindowCenter.Instance.windowAfterCloseEvent += OnWindowClose;
        OnShowRoleEquip();
    }

    protected override void OnPreClose()
    {
        EquipmentModel.Clear();
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindowClose;
    }

    protected override void OnAfterClose()
    {
        UI3DModelExhibition.Instance.StopShow();
        if (!WindowJumpMgr.Instance.IsJumpState && !WindowCenter.Instance.IsOpen<MainInterfaceWin>()) WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    /// <summary>These windows use the same 3D stage, so the player's model must be shown again.</summary>
    void OnWindowClose(Window window) { if (window is OtherPlayerEquipWin || window.Name is HorseWindow or PetWindow) OnShowRoleEquip(); }

    void OnShowRoleEquip()
    {
        if (ShownPlayer is not { rolePropData: var player, rolePlusData: var plusData } data) return;
        m_AddFriend.SetActive(!data.IsCrossServerPlayer() && Friends.GetFirendInfo((uint)Model.viewPlayer, GroupType.Friend) is null);
        m_ViewHorse.SetActive(plusData.Horse > 0);
        m_ViewPet.SetActive(plusData.Pet > 0);
        m_FairyName.SetActive(player.FamilyID != 0);
        m_FairyName.Write(Language.Get("RoleParticularWin_1") + player.FamilyName);
        m_RealmIcon.SetActive(player.RealmLV > 0);
        if (RealmConfig.Get(player.RealmLV) is { } realm) m_RealmIcon.SetSprite(realm.Img);
        m_PlayerName.Write($"{player.Name} · {Language.Get("Z1024", player.LV)}");
        m_FightPower.Write(Language.Get("RoleParticularWin_2") + player.FightPower);
        if (m_RawPlayer.IfAlive() is not { } stage) return;
        m_RawPlayer.SetActive(true);
        UI3DModelExhibition.Instance.ShowPlayer(stage, data.ExhibitionData);
    }

    static void OnAddFriend()
    {
        if (Friends.GetFirendInfo((uint)Model.viewPlayer, GroupType.Balcklist) is not null) SysNotifyMgr.Instance.ShowTip("Friend_RemoveBlacklist");
        else Friends.OnClickAddFriend((uint)Model.viewPlayer);
    }

    static void ViewRealmEquip()
    {
        if (ShownPlayer is not { rolePropData: var player } data) return;
        EquipmentModel.ViewPlayerEquip(new(viewType, Model.viewPlayer, player.Job, player.RealmLV, player.VIPLV, data.GetItemId(RoleEquipType.Wing),
            player.reikiRootEffectId, player.equipLevel));
    }
}
