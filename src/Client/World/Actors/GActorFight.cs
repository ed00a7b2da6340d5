/// <summary>An actor that can fight.</summary>
public abstract partial class GActorFight : GActor
{
    public virtual GActor? SelectTarget { get; set; }
    public virtual bool CanAtked() => true;

    /// <summary>Puts the actor on a place of the server's map.</summary>
    public void InitBornPos(ushort sPosX, ushort sPosY) { }
}
