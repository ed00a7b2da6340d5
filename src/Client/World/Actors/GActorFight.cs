/// <summary>An actor that can fight.</summary>
public abstract partial class GActorFight : GActor
{
    SkillManager? m_SkillMgr;

    public SkillManager SkillMgr => m_SkillMgr ??= new(ServerInstID);
    public virtual GActor? SelectTarget { get; set; }
    public virtual bool CanAtked() => true;

    public override void UnInit()
    {
        (m_SkillMgr, SelectTarget) = (null, null);
        base.UnInit();
    }

    /// <summary>Puts the actor on a place of the server's map, as if he had always stood there.</summary>
    public void InitBornPos(ushort sPosX, ushort sPosY) => AdjustPos(sPosX, sPosY);
}
