/// <summary>A monster, a tower, somebody who fights beside the hero: the server plays it.</summary>
public partial class GA_NpcFightNorm : GActorNpcFight
{
    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (package is not H0406_tagNPCAppear seen || NpcConfig is null) return;
        var info = ActorInfo;
        (info.LV, info.PlayerName, info.faction, info.realm) = (seen.CurLV, NpcConfig.charName, NpcConfig.Country, (uint)NpcConfig.Realm);
        (info.Hp, info.HpEx, info.MaxHp, info.MaxHpEx) = (seen.NPCHP, (ushort)seen.NPCHPEx, seen.MaxHP, (ushort)seen.MaxHPEx);
        (info.SyncServerHp, info.SyncServerHpEx) = (info.Hp, info.HpEx);
        info.serverBornPos = new(seen.PosX, seen.PosY);
        SetSpeed(seen.Speed);
        // Whoever bars the way stands where nobody can walk.
        AdjustPos(seen.PosX, seen.PosY, NpcConfig.Dig != 1);
        if (GeneralDefine.NpcPosOffset.TryGetValue(NpcConfig.NPCID, out var place)) Pos = place with { Y = Pos.Y };
        TurnAnyWay();
    }
}

/// <summary>A boss. The panels of the interface follow its health, not a bar over its head.</summary>
public partial class GA_NpcFightBoss : GA_NpcFightNorm
{
    private protected override Placement? MouthNode => MP_Stun;

    /// <summary>The boss's numbers on the server and in the table, and whether it was marked or let go.</summary>
    public static event Action<uint, int, bool>? s_OnSelect;
    /// <summary>With the health that is left, and the whole.</summary>
    public static event Action<uint, int, ulong, ulong>? s_HpRefresh;

    /// <summary>Faces whoever dares to come.</summary>
    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (PlayerDatas.Instance.hero is { } hero && MathUtility.ForwardXZ(hero.Pos, Pos) is var way && way != default) Forward = destForward = way;
    }

    public override void OnSelect()
    {
        if (ActorInfo.serverDie) return;
        SelectionManager.Request(SelectionManager.E_Type.Red, this, 1);
        Signals.RaiseEach(s_OnSelect, ServerInstID, NpcConfig?.NPCID ?? 0, true);
    }

    public override void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Red);
        Signals.RaiseEach(s_OnSelect, ServerInstID, NpcConfig?.NPCID ?? 0, false);
    }

    // Both stand in the panel of the interface.
    public override void RequestName() { }
    public override void RequestLifeBar() { }

    protected override void RefreshLifeBar(ulong hp)
    {
        base.RefreshLifeBar(hp);
        if (PlayerDatas.Instance.hero?.SelectTarget == this)
            Signals.RaiseEach(s_HpRefresh, ServerInstID, NpcConfig?.NPCID ?? 0, ActorInfo.RealHp, ActorInfo.RealMaxHp);
    }
}

/// <summary>Looks like a player and is only looked at.</summary>
public partial class GA_NpcFightVirtualPlayer : GA_NpcFightNorm
{
    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        RequestName();
    }

    public override void RequestName()
    {
        ReleaseName();
        HangName(Vexal.UI.HeadUpName.Pattern.Player)?.SetPlayerInfo(new() { name = ActorInfo.PlayerName, alliance = "" });
    }

    public override bool CanBeSelected() => false;
    public override bool CanAtked() => false;
    public override bool CanHurted() => false;
    public override bool CanPushedBack() => false;
    public override bool CanAtkedRotate() => false;
    public override void OnSelect() { }
    public override void OnUnSelect() { }
    public override void OnClick() { }
}

/// <summary>Something that a player summoned to fight for him.</summary>
public partial class GA_NpcSummonFight : GActorNpcFight
{
    /// <summary>The one kind that others can fight.</summary>
    const int Rival = 23;

    private protected override Placement? MouthNode => null;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (package is H0408_tagPlayerSummonNPCAppear seen) Follow(seen.PlayerID, seen.PosX, seen.PosY);
    }

    public override bool CanHurted() => false;
    public override bool CanPushedBack() => false;
    public override bool CanAtkedRotate() => false;
    public override bool CanAtked() => NpcConfig?.NPCType == Rival;
    public override bool CanBeSelected() => NpcConfig?.NPCType == Rival;
}

/// <summary>A pet at its master's side.</summary>
public partial class GA_Pet : GActorNpcFight
{
    private protected override InstanceResourcesLoader.Default StandIn => InstanceResourcesLoader.Default.Pet;
    /// <summary>Only the hero's own pet speaks to him.</summary>
    private protected override Placement? MouthNode => ActorInfo.ownerSID == PlayerDatas.Instance.PlayerId ? base.MouthNode : null;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (package is H0435_tagPetAppear seen) Follow(seen.PlayerID, (ushort)seen.PosX, (ushort)seen.PosY);
    }

    public override bool CanHurted() => false;
    public override bool CanPushedBack() => false;
    public override bool CanAtkedRotate() => false;
    public override bool CanAtked() => false;
    public override bool CanBeSelected() => false;
}
