// What messages bring and nobody keeps yet.
public partial class NewBieCenter
{
    [StandIn("quests")] public void ResetGuideRecords(uint[] words) { }
}
