using Vexal.UI;

/// <summary>A fighting NPC that the server controls: a monster, a tower or an ally of the hero.</summary>
public partial class GA_NpcFightNorm : GActorNpcFight
{
    private protected const int PropType = 19;
    /// <summary>NPC ids of the two defenders that players can build in the souls dungeon: one uses ice, the other attacks.</summary>
    const int IceDefenderId = 33409001, AttackDefenderId = 33409002;
    /// <summary>NPC ids of three doors. The table has their direction.</summary>
    const int FirstDoorId = 31704001, DoorCount = 3;
    /// <summary>NPC id of a fighter that is placed inside a wall.</summary>
    const int WallFighterId = 32502001;
    const string Pedestal = "Prefab_Race_L007";

    private protected int NpcId => NpcConfig?.NPCID ?? 0;
    internal bool IsDefender => NpcId is IceDefenderId or AttackDefenderId;
    private protected static bool IsInSoulsDungeon => PlayerDatas.Instance.baseData.MapID == MapIds.SoulsDungeon;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (package is not H0406_tagNPCAppear record || NpcConfig is not { } npc) return;
        var info = ActorInfo;
        info.LV = record.CurLV;
        info.PlayerName = npc.charName;
        info.faction = npc.Country;
        info.realm = (uint)npc.Realm;
        info.Hp = record.NPCHP;
        info.HpEx = (ushort)record.NPCHPEx;
        info.MaxHp = record.MaxHP;
        info.MaxHpEx = (ushort)record.MaxHPEx;
        (info.SyncServerHp, info.SyncServerHpEx) = (info.Hp, info.HpEx);
        info.serverBornPos = new(record.PosX, record.PosY);
        SetSpeed(record.Speed);
        // Fighters that block the way are placed where nobody can walk, so their position isn't corrected.
        AdjustPos(record.PosX, record.PosY, npc.Dig != 1 && NpcId != WallFighterId && !IsDefender);
        if (GeneralDefine.NpcPosOffset.TryGetValue(npc.NPCID, out var place)) Pos = place with { Y = Pos.Y };
        if (NpcId is >= FirstDoorId and < FirstDoorId + DoorCount && GAStaticDefine.TryGetMapNPCLocation(npc.NPCID, out var location)
            && Root is { } root)
            root.Rotation = MathUtility.GetClientRotationFromAngle(location.face);
        else TurnRandomly();
    }

    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        if (NpcConfig is { IsBoss: <= 1 } && SystemSetting.GetSystemSettingSwitch(SystemSwitch.HideMonster)) ShowOrHideModel(false);
        if (IsDefender) RaiseModel(NpcId == AttackDefenderId ? 0.142f : 0.132f);
        if (IsInSoulsDungeon) RequestLifeBar();
    }

    /// <summary>Raises the defender's model. Its pedestal stays on the ground.</summary>
    void RaiseModel(float height)
    {
        if (Body is not { } body) return;
        body.At.LocalPosition += new Vector3(0, height, 0);
        if (body.FindDeep(Pedestal) is { } pedestal) pedestal.At.LocalPosition -= new Vector3(0, height, 0);
    }

    public override void OnSelect()
    {
        if (NpcId == AttackDefenderId) SelectionManager.RequestJH_Blue(this);
        else if (NpcId == IceDefenderId) SelectionManager.RequestJH_Red(this);
        else SelectionManager.Request(SelectionManager.E_Type.Red, this, Radius * 2);
        RequestName();
        RequestLifeBar();
    }

    public override void OnUnSelect()
    {
        if (IsDefender) SelectionManager.ClearJHSfx(); else SelectionManager.Release(SelectionManager.E_Type.Red);
        if (ActorInfo.serverDie) return;
        ReleaseName();
        if (!IsInSoulsDungeon) ReleaseLifeBar();
    }

    public override void RequestName() { if (IsInSoulsDungeon) ReleaseName(); else base.RequestName(); }
    /// <summary>Players can't attack the defenders.</summary>
    public override bool CanAtked() => !IsDefender && base.CanAtked();

    public override void RequestLifeBar() { if (IsDefender) ReleaseLifeBar(); else base.RequestLifeBar(); }
    public override void RequestShadow() { if (!IsDefender) base.RequestShadow(); }

    public override bool CanBeSelected() => IsDefender ? !StatusMgr.Instance.IsInvisible(ServerInstID) : base.CanBeSelected();
    public override bool CanDieFly() => NpcConfig is { NPCType: not PropType };
}
