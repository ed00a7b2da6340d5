namespace Vexal.UI;

/// <summary>The hero's pets.</summary>
public partial class PetModel : Model
{
    /// <summary>The pet at this place of its pack goes with him from now on.</summary>
    public void SendPetSwitchQuest(int place) => GameNetSystem.Instance.SendInfo(new C1603_tagCPetStateChange { PetID = (uint)place, State = 1 });
}
