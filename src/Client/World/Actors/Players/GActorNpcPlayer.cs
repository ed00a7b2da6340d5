/// <summary>Base of NPCs that look like players. The server moves them and reports their skills.</summary>
public abstract class GActorNpcPlayer : GActorOtherPlayer
{
    protected H0406_tagNPCAppear? m_H0406 { get; private set; }

    protected sealed override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        m_H0406 = package as H0406_tagNPCAppear;
        if (m_H0406 is not { } record) return;
        m_CmdManager = new();
        AddClickArea();
        AdjustPos(record.PosX, record.PosY, true);
        (ActorInfo.serverBornPos, ActorInfo.atkSpeed) = (new(record.PosX, record.PosY), 1);
        SetSpeed(record.Speed);
        InitAppearance(record);
    }

    private protected abstract void InitAppearance(H0406_tagNPCAppear record);

    protected override void OnUnit()
    {
        base.OnUnit();
        m_H0406 = null;
    }

    public override bool CanAtked() => true;
    public override void OnHorse(bool upOrDown) { }
}
