namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class LevelGiftModel : Model
{
    [StandIn("Commerce/Gifts")] public void UpdateGetGift(HA30B_tagMCPlayerLVAwardGetRecord record) { }
}
