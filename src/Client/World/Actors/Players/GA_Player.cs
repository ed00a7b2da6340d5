/// <summary>Another player. All that he does comes from the server.</summary>
public partial class GA_Player : GActorPlayerBase, IOtherSelectable
{
    const byte Riding = 2;
    const float BodyHeight = 1.2f, BodyRadius = 0.4f;

    /// <summary>He was marked or let go.</summary>
    public static event Action<uint, bool>? s_OnSelected;
    /// <summary>With the health that is left, and the whole.</summary>
    public static event Action<uint, ulong, ulong>? s_OnRefreshLife;

    /// <summary>What the server said when he came into view.</summary>
    public H0434_tagAreaPlayerAppearEx? m_H0434 { get; private set; }
    /// <summary>The item of the guard that the server gave him.</summary>
    public uint serverGuardId { get; set; }

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        m_H0434 = package as H0434_tagAreaPlayerAppearEx;
        if (m_H0434 is not { } seen) return;
        var info = ActorInfo;
        (info.LV, info.ReincarnationLv, info.Job, info.realm, info.titleID) =
            (seen.LV, seen.ReincarnationLv, seen.Job, seen.OfficialRank, seen.CurDienstgradID);
        (info.PlayerName, info.familyName, info.teamID, info.familyID, info.faction) =
            (seen.PlayerName, seen.FamilyName, seen.TeamID, seen.FamilyID, seen.Faction);
        (info.Hp, info.HpEx, info.MaxHp, info.MaxHpEx, info.SyncServerHp, info.ExAttr1) = (seen.HP, 0, seen.MaxHP, 0, seen.HP, seen.ExAttr1);
        info.serverBornPos = new(seen.PosX, seen.PosY);
        JobSetup = JobSetupConfig.Get(seen.Job);
        CalculateMoveSpeed(seen.Speed);
        CalculateAtkSpeed((ushort)seen.AtkInterval);
        foreach (var item in seen.EquipInfo ?? []) PutonEquip(item.ItemID);
        AdjustPos(seen.PosX, seen.PosY, true);
        NpcFigure.LetClick(this, BodyHeight, BodyRadius);
        if (seen.PlayerState == Riding) OnHorse(true);
    }

    protected override void RefreshLifeBar(ulong hp) => Signals.RaiseEach(s_OnRefreshLife, ServerInstID, ActorInfo.RealHp, ActorInfo.RealMaxHp);

    /// <summary>His name follows his help for others, his shine what the player has switched on.</summary>
    public void UpdateData(int proType, uint proValue)
    {
        if ((PlayerDataType)proType == PlayerDataType.ExAttr1) RequestName();
        if ((PlayerDataType)proType != PlayerDataType.EquipShowSwitch || m_H0434 is not { } seen) return;
        seen.EquipShowSwitch = proValue;
        ReqLingGenEffect((int)(proValue / 10 % 100), (int)(proValue / 1000 % 1000));
    }

    /// <summary>Ends the way that the server had set him on.</summary>
    public void StopMoveToPosition() => StopPathFind();

    public bool CanBeSelected() => !ActorInfo.serverDie;
    public void OnClick() { if (PlayerDatas.Instance.hero is { } hero) hero.SelectTarget = this; }

    public void OnSelect()
    {
        SelectionManager.Request(CanAtked() ? SelectionManager.E_Type.Red : SelectionManager.E_Type.Green, this, 1);
        Signals.RaiseEach(s_OnSelected, ServerInstID, true);
    }

    public void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Red);
        SelectionManager.Release(SelectionManager.E_Type.Green);
        Signals.RaiseEach(s_OnSelected, ServerInstID, false);
    }

    /// <summary>In times of peace nobody strikes another player; companions never do.</summary>
    public override bool CanAtked() => base.CanAtked()
        && PlayerDatas.Instance is { baseData.AttackMode: not 0, hero.ActorInfo.teamID: var team } && (team == 0 || team != ActorInfo.teamID);
}
