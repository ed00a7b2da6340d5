namespace Vexal.UI;

/// <summary>The windows of the guild.</summary>
[StandIn("Social/Guild")]
public partial class FairyModel : Model
{
    /// <summary>The guild has held its hall today.</summary>
    [StandIn("Social/Guild")] public bool completeGuardSky => false;
    [StandIn("Social/Guild")] public event Action? guardSkyCompleteEvent { add { } remove { } }
    /// <summary>The guild is large enough to hold its hall, and for the league; and the levels for that.</summary>
    [StandIn("Social/Guild")] public bool SatisfyGuardSkyFairyLv() => true;
    [StandIn("Social/Guild")] public bool SatisfyOpenFairyLeagueLv() => PlayerDatas.Instance.fairyData.HasFairy;
    [StandIn("Social/Guild")] public int guardSkyOpenFairyLv => 1;
    [StandIn("Social/Guild")] public int fairyLeagueLimit => 1;
    [StandIn("Social/Guild")] public void ReceivePackage(HA40D_tagGCServerCreatFamilyTimes record) { }
    [StandIn("Social/Guild")] public void UpdateFairyRequested(HA501_tagMCNotifyRequestJoinFamilyInfo record) { }
    [StandIn("Social/Guild")] public bool InSameFairy(int playerId) => false;
    [StandIn("Social/Guild")] public void UpdateGuardSky(bool joined) { }
    [StandIn("Social/Guild")] public void UpdateFakeId(uint[] ids) { }
    [StandIn("Social/Guild")] public void UpdateFairySalary(int state) { }

    /// <summary>The card that gives a guild another name.</summary>
    public int changeFairyNameItem => 947;
}
