using Vexal.UI;

/// <summary>A fighting NPC that the server controls: a monster, a tower or an ally of the hero.</summary>
public partial class GA_NpcFightNorm : GActorNpcFight
{
    private protected const int Prop = 19;
    /// <summary>NPC ids of the two defenders that players can build in the souls dungeon: one uses ice, the other attacks.</summary>
    const int AgainstIce = 33409001, AgainstBlows = 33409002;
    /// <summary>NPC ids of three doors. The table has their direction.</summary>
    const int FirstDoor = 31704001, Doors = 3;
    /// <summary>NPC id of a fighter that is placed inside a wall.</summary>
    const int InTheWall = 32502001;
    const string Pedestal = "Prefab_Race_L007";

    private protected int Kind => NpcConfig?.NPCID ?? 0;
    internal bool IsDefended => Kind is AgainstIce or AgainstBlows;
    private protected static bool InSoulsHall => PlayerDatas.Instance.baseData.MapID == MapIds.SoulsDungeon;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (package is not H0406_tagNPCAppear seen || NpcConfig is not { } npc) return;
        var info = ActorInfo;
        (info.LV, info.PlayerName, info.faction, info.realm) = (seen.CurLV, npc.charName, npc.Country, (uint)npc.Realm);
        (info.Hp, info.HpEx, info.MaxHp, info.MaxHpEx) = (seen.NPCHP, (ushort)seen.NPCHPEx, seen.MaxHP, (ushort)seen.MaxHPEx);
        (info.SyncServerHp, info.SyncServerHpEx) = (info.Hp, info.HpEx);
        info.serverBornPos = new(seen.PosX, seen.PosY);
        SetSpeed(seen.Speed);
        // Fighters that block the way are placed where nobody can walk, so their position isn't corrected.
        AdjustPos(seen.PosX, seen.PosY, npc.Dig != 1 && Kind != InTheWall && !IsDefended);
        if (GeneralDefine.NpcPosOffset.TryGetValue(npc.NPCID, out var place)) Pos = place with { Y = Pos.Y };
        if (Kind is >= FirstDoor and < FirstDoor + Doors && GAStaticDefine.TryGetMapNPCLocation(npc.NPCID, out var home) && Root is { } root)
            root.Rotation = MathUtility.GetClientRotationFromAngle(home.face);
        else TurnAnyWay();
    }

    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        if (NpcConfig is { IsBoss: <= 1 } && SystemSetting.GetSystemSettingSwitch(SystemSwitch.HideMonster)) ShowOrHideModel(false);
        if (IsDefended) Raise(Kind == AgainstBlows ? 0.142f : 0.132f);
        if (InSoulsHall) RequestLifeBar();
    }

    /// <summary>Raises the defender's model. Its pedestal stays on the ground.</summary>
    void Raise(float height)
    {
        if (Body is not { } body) return;
        body.At.LocalPosition += new Vector3(0, height, 0);
        if (body.FindDeep(Pedestal) is { } pedestal) pedestal.At.LocalPosition -= new Vector3(0, height, 0);
    }

    public override void OnSelect()
    {
        if (Kind == AgainstBlows) SelectionManager.RequestJH_Blue(this);
        else if (Kind == AgainstIce) SelectionManager.RequestJH_Red(this);
        else SelectionManager.Request(SelectionManager.E_Type.Red, this, Radius * 2);
        RequestName();
        RequestLifeBar();
    }

    public override void OnUnSelect()
    {
        if (IsDefended) SelectionManager.ClearJHSfx(); else SelectionManager.Release(SelectionManager.E_Type.Red);
        if (ActorInfo.serverDie) return;
        ReleaseName();
        if (!InSoulsHall) ReleaseLifeBar();
    }

    public override void RequestName() { if (InSoulsHall) ReleaseName(); else base.RequestName(); }
    /// <summary>Players can't attack the defenders.</summary>
    public override bool CanAtked() => !IsDefended && base.CanAtked();

    public override void RequestLifeBar() { if (IsDefended) ReleaseLifeBar(); else base.RequestLifeBar(); }
    public override void RequestShadow() { if (!IsDefended) base.RequestShadow(); }

    public override bool CanBeSelected() => IsDefended ? !StatusMgr.Instance.IsInvisible(ServerInstID) : base.CanBeSelected();
    public override bool CanDieFly() => NpcConfig is { NPCType: not Prop };
}
