namespace Vexal.UI;

/// <summary>Ways to other things are there only outside of dungeons; inside, their place belongs to the fight.</summary>
public class OutsideTip : Component, IMainInterfacePart
{
    public void Init() => Owner.Active = !MapUtility.IsDungeon((int)PlayerDatas.Instance.baseData.MapID);
    public void UnInit() { }
}
