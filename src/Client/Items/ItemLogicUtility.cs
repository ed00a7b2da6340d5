/// <summary>Rules about items that many windows need.</summary>
public partial class ItemLogicUtility : Singleton<ItemLogicUtility>
{
    public string OnChangeCoinsUnit(ulong money) => UIHelper.ReplaceLargeNum(money);
}
