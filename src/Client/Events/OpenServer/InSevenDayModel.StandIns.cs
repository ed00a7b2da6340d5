namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class InSevenDayModel : Model
{
    internal const int NotYet = -1, Ready = 0, Received = 1;

    [StandIn("Events/OpenServer")] public void GetAwardMessage(int days, int award) { }
    /// <summary>Whether a day has come and its gift was taken.</summary>
    [StandIn("Events/OpenServer")] public Dictionary<int, int> RewardForDic { get; } = [];
    [StandIn("Events/OpenServer")] public Dictionary<int, InSevenDayClass> InSevenDayDic { get; } = [];
    /// <summary>On how many days the hero has been here.</summary>
    [StandIn("Events/OpenServer")] public int DayCnt { get; set; }
    [StandIn("Events/OpenServer")] public void ReceiveAward(int day) { }
}

/// <summary>What one of the first seven days brings.</summary>
[StandIn("Events/OpenServer")]
public partial class InSevenDayClass
{
    public int RewardID, Money;
    public string Icon = "";
    public ImpactRankModel.RankAwardItem RankAwardItem = new();
}
