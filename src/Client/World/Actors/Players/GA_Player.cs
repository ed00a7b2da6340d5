using Vexal.UI;

/// <summary>Another player. The server controls everything that he does.</summary>
public partial class GA_Player : GActorOtherPlayer
{
    const byte Riding = 2, IsAway = 1;
    const int Guard = 14, Mount = 19;

    /// <summary>Raised when a player, or an NPC that looks like one, is selected (true) or unselected (false).</summary>
    public static event Action<uint, bool>? s_OnSelected;
    /// <summary>Raised with the server id, the current and the maximum health.</summary>
    public static event Action<uint, ulong, ulong>? s_OnRefreshLife;
    internal static void RaiseSelected(uint sid, bool on) => Signals.RaiseEach(s_OnSelected, sid, on);
    internal static void RaiseLife(uint sid, ulong health, ulong maxHealth) => Signals.RaiseEach(s_OnRefreshLife, sid, health, maxHealth);

    /// <summary>The record with which the server announced the player.</summary>
    public H0434_tagAreaPlayerAppearEx? m_H0434 { get; private set; }
    /// <summary>Item id of the player's guard. The guard is only shown for the nearest players.</summary>
    public uint serverGuardId { get; set; }

    protected override void OnInit(GameNetPackBasic? package)
    {
        m_H0434 = package as H0434_tagAreaPlayerAppearEx;
        base.OnInit(package);
        if (m_H0434 is not { } record) return;
        ReadInfo(record);
        m_CmdManager = new();
        JobSetup = JobSetupConfig.Get(record.Job);
        CalculateMoveSpeed(record.Speed);
        CalculateAtkSpeed((ushort)record.AtkInterval);
        AdjustPos(record.PosX, record.PosY, true);
        if (CanBeSelected()) AddClickArea();
        (serverGuardId, ActorInfo.horseItemID) = (0, 0);
        foreach (var item in record.EquipInfo ?? []) ApplyItem(item.ItemID);
        if (ActorInfo.horseItemID != 0 && record.PlayerState == Riding) OnHorse(true);
        if (record.socketType == ServerType.CrossSever && CrossServerUtility.IsCrossServerOneVsOne()) NotifyHealth();
        if (record.State == IsAway) ChooseOffLineSkills(record);
    }

    void ReadInfo(H0434_tagAreaPlayerAppearEx record)
    {
        var info = ActorInfo;
        (info.LV, info.ReincarnationLv, info.Job) = (record.LV, record.ReincarnationLv, record.Job);
        (info.realm, info.titleID, info.ExAttr1) = (record.OfficialRank, record.CurDienstgradID, record.ExAttr1);
        (info.PlayerName, info.familyName) = (record.PlayerName, record.FamilyName);
        (info.teamID, info.familyID, info.faction) = (record.TeamID, record.FamilyID, record.Faction);
        (info.Hp, info.HpEx, info.SyncServerHp) = (record.HP, 0, record.HP);
        (info.MaxHp, info.MaxHpEx) = (record.MaxHP, 0);
        info.serverBornPos = new(record.PosX, record.PosY);
    }

    void ApplyItem(uint item)
    {
        int slot = ItemConfig.Get((int)item)?.EquipPlace ?? 0;
        if (slot == Mount) ActorInfo.horseItemID = item;
        else if (slot == Guard) serverGuardId = item;
        else PutonEquip(item);
    }

    protected override void OnUnit()
    {
        ReleasePlaceholder();
        RlsSuitEffect();
        StatusMgr.Instance.ReleaseActor(ServerInstID);
        StopMoveToPosition();
        m_DoFly = false;
        base.OnUnit();
        (m_H0434, m_OffLineSkillList, IsInGate) = (null, [], false);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (m_DoFly) Fly();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        UpdateMove();
    }

    public override void Die()
    {
        base.Die();
        StopMoveToPosition();
    }

    public override bool CanBeSelected() => base.CanBeSelected() && !StatusMgr.Instance.IsInvisible(ServerInstID);

    /// <summary>Depends on the hero's attack mode. Players who have attacked the hero without a reason can always be attacked.</summary>
    public override bool CanAtked()
    {
        if (ActorInfo.serverDie) return false;
        if (PlayerDatas.Instance.maliciousAtkPlayer.Contains(ServerInstID)) return true;
        if (StatusMgr.Instance.IsInvisible(ServerInstID)) return false;
        var (actorInfo, info) = (Hero?.ActorInfo, ActorInfo);
        bool isTeamMate = actorInfo is not null && actorInfo.teamID != 0 && actorInfo.teamID == info.teamID;
        return (E_AttackMode)PlayerDatas.Instance.baseData.AttackMode switch
        {
            E_AttackMode.Peace or E_AttackMode.Country => false,
            E_AttackMode.Contest => !isTeamMate,
            E_AttackMode.Family => !isTeamMate
                && (actorInfo is null || !(actorInfo.faction != 0 && actorInfo.faction == info.faction || actorInfo.familyID != 0
                    && actorInfo.familyID == info.familyID)),
            _ => true,
        };
    }

    protected override void RefreshLifeBar(ulong hp) { if (Hero is { } hero && (hero.SelectTarget == this || CrossServerUtility.IsCrossServerOneVsOne())) NotifyHealth(); }

    /// <summary>Updates the player's name, or his aura and the effects of his suit. The value ExAttr1 marks a helper in the name.</summary>
    public void UpdateData(int proType, uint proValue)
    {
        if ((PlayerDataType)proType == PlayerDataType.ExAttr1) RequestName();
        if ((PlayerDataType)proType != PlayerDataType.EquipShowSwitch || m_H0434 is not { } record) return;
        record.EquipShowSwitch = proValue;
        ShowAura();
        SyncSuitEffect(true);
    }

    [PublicApi] public void Cmd_0501(H0501_tagObjMove move) => EnqueueCommand<Cmd0501>(move);
    public void Cmd_B402(HB402_tagMCRush rush) => EnqueueCommand<CmdB402>(rush);
}
