using Vexal.UI;

public class DTC0801_tagEventTalk : DtcBasic<H0801_tagEventTalk>
{
    public override void Done(H0801_tagEventTalk talk) => ModelCenter.Instance.GetModel<TaskModel>().EventTalk(talk);
}

/// <summary>Stores have tables of their own.</summary>
public class DTC0802_tagShopItem : DtcBasic<H0802_tagShopItem>
{
    public override void Done(H0802_tagShopItem items) { }
}
