namespace Vexal.UI;

/// <summary>The windows of the guild.</summary>
[StandIn("the guild's windows")]
public partial class FairyModel : Model
{
    /// <summary>The guild has held its hall today.</summary>
    [StandIn("guild")] public bool completeGuardSky => false;
    [StandIn("guild")] public void ReceivePackage(HA40D_tagGCServerCreatFamilyTimes record) { }
    [StandIn("guild")] public void UpdateFairyRequested(HA501_tagMCNotifyRequestJoinFamilyInfo record) { }
    [StandIn("guild")] public bool InSameFairy(int playerId) => false;
    [StandIn("guild")] public void UpdateGuardSky(bool joined) { }
    [StandIn("guild")] public void UpdateFakeId(uint[] ids) { }
    [StandIn("guild")] public void UpdateFairySalary(int state) { }

    /// <summary>The card that gives a guild another name.</summary>
    public int changeFairyNameItem => 947;
}
