namespace Vexal.UI;

/// <summary>Divine beasts, who help in battle and wear pieces of their own.</summary>
[StandIn("Growth/DivineBeasts")]
public partial class DogzModel : Model
{
    [StandIn("Growth/DivineBeasts")] public void SetServerAddAssistDogzCnt(HA3C0_tagMCDogzInfo record) { }
    [StandIn("Growth/DivineBeasts")] public void SetServerAssistDogzState(HA3C1_tagMCDogzHelpbattleState record) { }

    /// <summary>The item that lets one more of them help.</summary>
    public int AddAssistItem { get; private set; }
    public int presentSelectDogz { get; set; }

    /// <summary>The stars of a beast's piece in words; empty for none.</summary>
    public string GetStarLevelLabel(int starLevel) => "";
    public void SendPutOnEquip(List<int> indexlist) { }
    public void CheckPutOff(int equipPlace) { }
    public void MakeUseAddAssistNum() { }
    public bool TryGetDogzEquip(int dogzId, int equipPlace, out ItemModel? equipData) { equipData = null; return false; }
}
