/// <summary>An object to gather that exists only on this client. The client counts the time for it and removes it.</summary>
public partial class GA_NpcClientCollect : GA_NpcClientFunc
{
    /// <summary>NPC id of a table at which the hero sits down.</summary>
    const int TeaTableId = 10204200;
    /// <summary>Squared distance. From farther away the hero walks to the object when the player clicks on it.</summary>
    const float ClickRangeSquared = 4;
    const float HeroRadius = 0.4f, StopDistance = 1;

    protected override void OnUnit()
    {
        base.OnUnit();
        ClientCollectUtility.Leave(this);
    }

    protected override void OnFixedUpdate()
    {
        if (Hero is not { } hero || NpcConfig is null) return;
        float reach = Radius + HeroRadius + GeneralDefine.CloseNpcDist;
        if (MathUtility.DistanceSqrtXZ(hero.Pos, Pos) < reach * reach) ClientCollectUtility.Arrive(this); else ClientCollectUtility.Leave(this);
    }

    public override void OnSelect()
    {
        if (NpcId != TeaTableId) SelectionManager.Request(SelectionManager.E_Type.Green, this, Radius * 2);
        FaceEachOther();
    }

    public override void OnUnSelect()
    {
        base.OnUnSelect();
        ClientCollectUtility.Leave(this);
    }

    public override void OnClick()
    {
        if (GA_Hero.s_MapSwitching || Hero is not { } hero) return;
        MapTransferUtility.Instance.EndEarlierOrders();
        hero.LockTarget = hero.SelectTarget = this;
        if (MathUtility.DistanceSqrtXZ(hero.Pos, Pos) <= ClickRangeSquared) return;
        hero.RunImmediate();
        hero.MoveToPosition(Pos, StopDistance, false);
    }
}
