namespace Vexal.UI;

// Signs over the chat: each is there only while somebody waits for an answer.

/// <summary>There while its red point shines.</summary>
public partial class WaitingDoor : HudDoor
{
    [Kept] int waits;

    protected override bool IsThere => RedpointCenter.Instance.GetRedpointState(waits) != RedPointState.None;
}

/// <summary>A guild asks a hero who has none.</summary>
public partial class GuildInvitationDoor : HudDoor
{
    protected override bool IsThere => PlayerDatas.Instance.baseData.FamilyId == 0 && FairyModel.Instance.fairyRequestDict.Count > 0;
}

/// <summary>Somebody thanks the hero for his help.</summary>
public partial class ThanksDoor : HudDoor
{
    static DungeonAssistModel Help => DungeonAssistModel.Instance;

    protected override bool IsThere => Help.ThanksGiftCount > 0;
    protected override void Enter() => Help.GetAssistThanksGift(1);
}

/// <summary>Gifts of friends in red paper; none on the servers where strangers meet.</summary>
public partial class RedPacketDoor : HudDoor
{
    protected override bool IsThere => !CrossServerUtility.IsCrossServer() && (RedPacketModel.Instance.IsRedBagGetBool
        || OSRedEnvelopeModel.Instance.CanGetEnvelope || FestivalRedpackModel.Instance.ExistRewardableRedpack);
    protected override void Enter() => RedPacketModel.Instance.OpenLatest();
}

/// <summary>The pedlar has something for a while, and the player has not looked yet.</summary>
public partial class PedlarDoor : HudDoor
{
    protected override bool IsThere => MysticalPurchaseModel.Instance.priorityOpen;
}
