namespace Vexal.UI;

// Buttons above the chat. Each is shown only while the player has something to answer or collect.

/// <summary>Shown while the notification dot with the id <c>redpointId</c> is on.</summary>
public partial class RedpointButton : MainScreenButton
{
    [Kept] int redpointId;

    protected override bool IsVisible => RedpointCenter.Instance.GetRedpointState(redpointId) != RedPointState.None;
}

/// <summary>Shown while a hero without a guild has guild invitations.</summary>
public partial class GuildInvitationHudButton : MainScreenButton
{
    protected override bool IsVisible => PlayerDatas.Instance.baseData.FamilyId == 0 && FairyModel.Instance.fairyRequestDict.Count > 0;
}

/// <summary>Shown while a player that the hero has helped has sent a gift in return.</summary>
public partial class ThanksGiftButton : MainScreenButton
{
    static DungeonAssistModel Help => DungeonAssistModel.Instance;

    protected override bool IsVisible => Help.ThanksGiftCount > 0;
    protected override void Enter() => Help.GetAssistThanksGift(1);
}

/// <summary>Shown while there are red envelopes from friends to open. Never shown on cross-server maps.</summary>
public partial class RedPacketHudButton : MainScreenButton
{
    protected override bool IsVisible => !CrossServerUtility.IsCrossServer() && (RedPacketModel.Instance.IsRedBagGetBool
        || OSRedEnvelopeModel.Instance.CanGetEnvelope || FestivalRedpackModel.Instance.ExistRewardableRedpack);
    protected override void Enter() => RedPacketModel.Instance.OpenLatest();
}

/// <summary>Shown while the mystery store has an offer that the player hasn't looked at yet.</summary>
public partial class BargainsButton : MainScreenButton
{
    protected override bool IsVisible => MysticalPurchaseModel.Instance.priorityOpen;
}
