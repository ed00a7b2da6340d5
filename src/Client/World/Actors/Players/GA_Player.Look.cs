using Vexal.UI;

// Appearance and name of other players.
public partial class GA_Player
{

    readonly List<SFXController> m_SuitEffectList = [];

    static int MapID => PlayerDatas.Instance.baseData.MapID;
    /// <summary>The last digit says whether the effects of a complete suit are shown. The other digits say which aura is shown.</summary>
    uint EquipShowSwitch => m_H0434?.EquipShowSwitch ?? 0;

    /// <summary>A hidden player has no aura.</summary>
    void ShowAura() { if (ShowOrHide) ReqLingGenEffect((int)(EquipShowSwitch / 10 % 100), (int)(EquipShowSwitch / 1000 % 1000)); }

    protected override void OnPutonClothes(uint clothesItemID, TreeObject? clothes)
    {
        ShowAura();
        SyncSuitEffect(true);
    }

    /// <summary>The server decides whether the player wears a complete suit.</summary>
    public override void SyncSuitEffect(bool onOrOff)
    {
        RlsSuitEffect();
        if (ItemConfig.Get((int)ClothesItemID) is not { ChangeOrd: var model } || ClothedModel is not { } body) return;
        bool showSuit = EquipShowSwitch % 10 != 0;
        SwitchMaterial(model, showSuit);
        if (showSuit) ShowModelEffects(m_SuitEffectList, body, model);
    }

    public void RlsSuitEffect() => ReleaseEffects(m_SuitEffectList);

    private protected override HeadUpName.PlayerInfo NameInfo => base.NameInfo with
    {
        title = MapID == MapIds.OldBattlefield ? 0 : ActorInfo.titleID,
        name = ActorInfo.PlayerName + (ActorInfo.ExAttr1 == 0 ? "" : UIHelper.AppendColor(TextColType.Green, "(助)")),
        isHang = m_H0434?.State == IsAway,
    };

    public override void RequestName()
    {
        base.RequestName();
        if (m_HeadUpName is null) return;
        ShowFightMarks();
        SetFairyLeagueHeadUp(MapID == MapIds.GuildWar);
    }

    public override void SwitchRedName(bool on) { if (MapID != MapIds.GuildWar) base.SwitchRedName(on); }
    public override void SwitchYellowName(bool on) { if (MapID != MapIds.GuildWar) base.SwitchYellowName(on); }
}
