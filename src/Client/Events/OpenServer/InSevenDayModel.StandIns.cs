namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class InSevenDayModel : Model
{
    internal const int NotYet = -1, Ready = 0, Received = 1;

    [StandIn("the festivals of a new server")] public void GetAwardMessage(int days, int award) { }
    /// <summary>Whether a day has come and its gift was taken.</summary>
    [StandIn("the first seven days")] public Dictionary<int, int> RewardForDic { get; } = [];
    [StandIn("the first seven days")] public Dictionary<int, InSevenDayClass> InSevenDayDic { get; } = [];
    /// <summary>On how many days the hero has been here.</summary>
    [StandIn("the first seven days")] public int DayCnt { get; set; }
    [StandIn("the first seven days")] public void ReceiveAward(int day) { }
}

/// <summary>What one of the first seven days brings.</summary>
[StandIn("the first seven days")]
public partial class InSevenDayClass
{
    public int RewardID, Money;
    public string Icon = "";
    public ImpactRankModel.RankAwardItem RankAwardItem = new();
}
