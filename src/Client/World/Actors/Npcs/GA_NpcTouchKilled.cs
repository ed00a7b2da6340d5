using Vexal.UI;

/// <summary>An object that disappears when the hero touches it. The client reports the touch, and the server decides what happens.</summary>
public partial class GA_NpcTouchKilled : GActorNpcNoFight
{
    /// <summary>Squared distance at which the hero touches the object.</summary>
    const float TouchRangeSquared = 1;

    bool m_Touched;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        m_Touched = false;
        if (package is not H0406_tagNPCAppear) DebugEx.LogErrorFormat("Npc 执行初始化时, 传入的包错误...{0}", package?.GetType().Name);
        else if (NpcConfig is { } npc && GAStaticDefine.TryGetMapNPCLocation(npc.NPCID, out var location) && Root is { } body)
            body.Rotation = MathUtility.GetClientRotationFromAngle(location.face);
    }

    /// <summary>Reports the touch only once, even if the hero stays there.</summary>
    protected override void OnFixedUpdate()
    {
        if (m_Touched || PlayerDatas.Instance.hero is not { } hero || MathUtility.DistanceSqrtXZ(hero.Pos, Pos) >= TouchRangeSquared) return;
        m_Touched = true;
        GameNetSystem.Instance.SendInfo(new CA224_tagCMTouchNPC { ObjID = ServerInstID });
    }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc) ShowName(HeadUpName.Pattern.FunctionNPC)?.SetNPCName(npc.charName);
    }

    public override bool CanBeSelected() => false;
    public override void OnSelect() { }
    public override void OnUnSelect() { }
}
