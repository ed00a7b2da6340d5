/// <summary>Tells the maker how far players come.</summary>
public partial class OperationLogCollect : Singleton<OperationLogCollect>
{
    public void RecordLauchEvent(int step) { }
    public void RecordEvent(int step, int amount = 0) { }
}
