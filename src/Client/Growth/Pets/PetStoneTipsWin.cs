namespace Vexal.UI;

public class PetStoneTipsWin : AttributeStoneWin
{
    static PetModel Model => PetModel.Instance;
    protected override OrderedDictionary<int, int> tag_Item => Model._TagPetItem;
    protected override (int Power, string Missing) PowerAndNotice => (18, "PetStone_1");
    protected override int PreselectedItem { get => Model.PetStoneItemId; set => Model.PetStoneItemId = value; }
    protected override void SetListening(bool on) { if (on) PetModel.Event_Ha339 += HA339; else PetModel.Event_Ha339 -= HA339; }
}
