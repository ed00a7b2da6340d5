/// <summary>Base of NPCs that look like players. The server moves them and reports their skills.</summary>
public abstract class GActorNpcPlayer : GActorOtherPlayer
{
    protected H0406_tagNPCAppear? m_H0406 { get; private set; }

    protected sealed override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        m_H0406 = package as H0406_tagNPCAppear;
        if (m_H0406 is not { } seen) return;
        m_CmdManager = new();
        AddClickArea();
        AdjustPos(seen.PosX, seen.PosY, true);
        (ActorInfo.serverBornPos, ActorInfo.atkSpeed) = (new(seen.PosX, seen.PosY), 1);
        SetSpeed(seen.Speed);
        InitAppearance(seen);
    }

    private protected abstract void InitAppearance(H0406_tagNPCAppear seen);

    protected override void OnUnit()
    {
        base.OnUnit();
        m_H0406 = null;
    }

    public override bool CanAtked() => true;
    public override void OnHorse(bool upOrDown) { }
}
