/// <summary>An area of a scene that starts events once, when the hero enters it.</summary>
public partial class AreaTrigger : Component
{
    public SoMap.AreaTrigger? data;

    protected override void OnTouchEnter(TreeObject other)
    {
        if (data is { } told)
        {
            const int area = (int)SoMap.E_TriggerType.Area;
            foreach (var npc in told.refreshNPCList) PreFightMission.Instance.GeneralRefreshNpc(area, told.id, npc);
            foreach (var wall in told.createImpasseList) PreFightMission.Instance.GeneralCreateImpasse(area, told.id, wall);
        }
        data = null;
        Owner.Destroy();
    }
}
