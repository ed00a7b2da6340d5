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
    internal static void RaiseLife(uint sid, ulong health, ulong whole) => Signals.RaiseEach(s_OnRefreshLife, sid, health, whole);

    /// <summary>The record with which the server announced the player.</summary>
    public H0434_tagAreaPlayerAppearEx? m_H0434 { get; private set; }
    /// <summary>Item id of the player's guard. The guard is only shown for the nearest players.</summary>
    public uint serverGuardId { get; set; }

    protected override void OnInit(GameNetPackBasic? package)
    {
        m_H0434 = package as H0434_tagAreaPlayerAppearEx;
        base.OnInit(package);
        if (m_H0434 is not { } seen) return;
        ReadInfo(seen);
        m_CmdManager = new();
        JobSetup = JobSetupConfig.Get(seen.Job);
        CalculateMoveSpeed(seen.Speed);
        CalculateAtkSpeed((ushort)seen.AtkInterval);
        AdjustPos(seen.PosX, seen.PosY, true);
        if (CanBeSelected()) AddClickArea();
        (serverGuardId, ActorInfo.horseItemID) = (0, 0);
        foreach (var item in seen.EquipInfo ?? []) ApplyItem(item.ItemID);
        if (ActorInfo.horseItemID != 0 && seen.PlayerState == Riding) OnHorse(true);
        if (seen.socketType == ServerType.CrossSever && CrossServerUtility.IsCrossServerOneVsOne()) NotifyHealth();
        if (seen.State == IsAway) ChooseOffLineSkills(seen);
    }

    void ReadInfo(H0434_tagAreaPlayerAppearEx seen)
    {
        var info = ActorInfo;
        (info.LV, info.ReincarnationLv, info.Job) = (seen.LV, seen.ReincarnationLv, seen.Job);
        (info.realm, info.titleID, info.ExAttr1) = (seen.OfficialRank, seen.CurDienstgradID, seen.ExAttr1);
        (info.PlayerName, info.familyName) = (seen.PlayerName, seen.FamilyName);
        (info.teamID, info.familyID, info.faction) = (seen.TeamID, seen.FamilyID, seen.Faction);
        (info.Hp, info.HpEx, info.SyncServerHp) = (seen.HP, 0, seen.HP);
        (info.MaxHp, info.MaxHpEx) = (seen.MaxHP, 0);
        info.serverBornPos = new(seen.PosX, seen.PosY);
    }

    void ApplyItem(uint item)
    {
        int place = ItemConfig.Get((int)item)?.EquipPlace ?? 0;
        if (place == Mount) ActorInfo.horseItemID = item;
        else if (place == Guard) serverGuardId = item;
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
        (m_H0434, m_OffLineSkillList) = (null, []);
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
        var (actorInfo, his) = (Hero?.ActorInfo, ActorInfo);
        bool mates = actorInfo is not null && actorInfo.teamID != 0 && actorInfo.teamID == his.teamID;
        return (E_AttackMode)PlayerDatas.Instance.baseData.AttackMode switch
        {
            E_AttackMode.Peace or E_AttackMode.Country => false,
            E_AttackMode.Contest => !mates,
            E_AttackMode.Family => !mates
                && (actorInfo is null || !(actorInfo.faction != 0 && actorInfo.faction == his.faction || actorInfo.familyID != 0
                    && actorInfo.familyID == his.familyID)),
            _ => true,
        };
    }

    protected override void RefreshLifeBar(ulong hp) { if (Hero is { } hero && (hero.SelectTarget == this || CrossServerUtility.IsCrossServerOneVsOne())) NotifyHealth(); }

    /// <summary>Updates the player's name or aura. The value ExAttr1 marks a helper in the name.</summary>
    public void UpdateData(int proType, uint proValue)
    {
        if ((PlayerDataType)proType == PlayerDataType.ExAttr1) RequestName();
        if ((PlayerDataType)proType != PlayerDataType.EquipShowSwitch || m_H0434 is not { } seen) return;
        seen.EquipShowSwitch = proValue;
        ShowAura();
    }

    [Spare] public void Cmd_0501(H0501_tagObjMove move) => EnqueueCommand<Cmd0501>(move);
    public void Cmd_B402(HB402_tagMCRush rush) => EnqueueCommand<CmdB402>(rush);
}
