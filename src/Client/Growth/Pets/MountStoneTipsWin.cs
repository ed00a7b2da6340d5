namespace Vexal.UI;

public class MountStoneTipsWin : AttributeStoneWin
{
    static MountModel Model => MountModel.Instance;
    protected override OrderedDictionary<int, int> tag_Item => Model._DicMountItem;
    protected override (int Power, string Missing) PowerAndNotice => (19, "MountStone_1");
    protected override int PreselectedItem { get => Model.MountStoneItemId; set => Model.MountStoneItemId = value; }
    protected override void SetListening(bool on) { if (on) MountModel.Event_MountHA339U += HA339; else MountModel.Event_MountHA339U -= HA339; }
}
