namespace Vexal.UI;

/// <summary>Ways to other things are there only outside of dungeons; inside, their place belongs to the fight.</summary>
public class OutsideTip : Component, IMainInterfacePart
{
    public void Init() => Owner.Active = MainInterfaceWin.IsOutside;
    public void UnInit() { }
}
