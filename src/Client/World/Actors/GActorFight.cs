/// <summary>An actor that can fight.</summary>
public abstract partial class GActorFight : GActor
{
    public SkillManager SkillMgr => field ??= new(ServerInstID);
    public virtual GActor? SelectTarget { get; set; }
    public virtual bool CanAtked() => true;

    /// <summary>Puts the actor on a place of the server's map, as if he had always stood there.</summary>
    public void InitBornPos(ushort sPosX, ushort sPosY) => AdjustPos(sPosX, sPosY);
}
