/// <summary>An area of a scene that starts events once, when the hero enters it.</summary>
public partial class AreaTrigger : Component
{
    public SoMap.AreaTrigger? data;

    protected override void OnTouchEnter(TreeObject other)
    {
        if (data is { } trigger)
        {
            const int area = (int)SoMap.E_TriggerType.Area;
            foreach (var npc in trigger.refreshNPCList) PreFightMission.Instance.GeneralRefreshNpc(area, trigger.id, npc);
            foreach (var wall in trigger.createImpasseList) PreFightMission.Instance.GeneralCreateImpasse(area, trigger.id, wall);
        }
        data = null;
        Owner.Destroy();
    }
}
