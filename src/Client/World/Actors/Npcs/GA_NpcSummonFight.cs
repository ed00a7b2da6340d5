/// <summary>A fighter that a player has summoned. It has no name, health bar or speech.</summary>
public partial class GA_NpcSummonFight : GActorNpcFight
{
    /// <summary>The only type of summoned fighter that can be selected and attacked.</summary>
    const int PersonalEnemyType = 23;

    bool IsPersonalEnemy => NpcConfig?.NPCType == PersonalEnemyType;

    protected override void OnInit(GameNetPackBasic? package)
    {
        if (package is not H0408_tagPlayerSummonNPCAppear record) return;
        base.OnInit(package);
        // In a dungeon that this client simulates, the server doesn't know the hero's position.
        if (ClientDungeonStageUtility.isClientDungeon && PlayerDatas.Instance.hero is { Pos: var heroPosition })
            PlaceForOwner(record.PlayerID, (ushort)(int)(heroPosition.X * 2), (ushort)(int)(heroPosition.Z * 2));
        else PlaceForOwner(record.PlayerID, record.PosX, record.PosY);
        ActorInfo.serverBornPos = new(record.PosX, record.PosY);
    }

    protected override void OnMainModelLoaded()
    {
        base.OnMainModelLoaded();
        if (ActorInfo.ownerSID != PlayerDatas.Instance.PlayerId && GAMgr.Instance.GetBySID(ActorInfo.ownerSID) is GA_Player { ShowOrHide: false })
            ShowOrHideModel(false);
    }

    protected override void OnUpdate() { }
    protected override void OnFixedUpdate() { }

    public override void RequestName() { }
    public override void RequestLifeBar() { }
    protected override void RefreshLifeBar(ulong hp) { }
    public override void UpdateTimeDialogueBubble() { }

    public override bool CanHurted() => false;
    public override bool CanPushedBack() => false;
    public override bool CanDieFly() => false;
    public override bool CanAtkedRotate() => false;
    public override bool CanAtked() => IsPersonalEnemy;
    public override bool CanBeSelected() => IsPersonalEnemy;

    public override void OnSelect() { if (IsPersonalEnemy) SelectionManager.Request(SelectionManager.E_Type.Red, this, Radius * 2); }
    public override void OnUnSelect() { if (IsPersonalEnemy) SelectionManager.Release(SelectionManager.E_Type.Red); }
}
