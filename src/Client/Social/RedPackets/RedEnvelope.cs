namespace Vexal.UI;

/// <summary>A red packet, as the server has sent it.</summary>
public class RedEnvelope(int id)
{
    /// <summary>States: not given yet, can be opened, the hero has his share, no shares left.</summary>
    public const int NotGiven = 0, Open = 1, Taken = 2, Empty = 3;

    public readonly int id = id;
    public int player, job, moneyType, moneyNum, type, packCount, state;
    public uint time;
    public string playerName = "", Wish = "";

    public bool IsMine => player == PlayerDatas.Instance.PlayerId;
    public bool IsFromGuild => RedPackConfig.IsFromGuild(type);
    /// <summary>True for red packets that a player has earned with an achievement and given to everybody.</summary>
    public bool IsFromAchievement => type is RedPackConfig.OSRedEnvelopeType or RedPackConfig.FESTIVALTASKREDPACKTYPE;
    /// <summary>False if the hero has already opened as many of other players' achievement red packets as he can open per day.</summary>
    public bool IsWithinDailyLimit => IsMine || type switch
    {
        RedPackConfig.FESTIVALTASKREDPACKTYPE => FestivalRedpackModel.Instance.grabRedpackTimes > 0,
        RedPackConfig.OSRedEnvelopeType => OSRedEnvelopeModel.Instance.getEnvelopeTimes > 0,
        _ => true,
    };
    /// <summary>The wish of the giver. Without one, guild red packets show their occasion and others a default wish.</summary>
    public string Text => Wish != "" ? Wish : !IsFromGuild ? Language.Get("Z1057")
        : type == RedPackConfig.PaidByPlayer ? Language.Get("AnswerThree_Z") : RedPackConfig.GetName(type);

    internal void Read(HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo packetInfo)
    {
        (player, job, time) = ((int)packetInfo.PlayerID, packetInfo.PlayeJob, packetInfo.Time);
        (playerName, Wish) = (UIHelper.FormatPlayerText(packetInfo.Name), UIHelper.FormatPlayerText(packetInfo.Wish));
        (moneyType, moneyNum, type) = (packetInfo.MoneyType, packetInfo.MoneyNum, packetInfo.GetWay);
        (packCount, state) = (packetInfo.PacketCnt, packetInfo.State);
    }

    /// <summary>Red packets that can be opened come first, then the newest.</summary>
    internal static IEnumerable<RedEnvelope> Sort(IEnumerable<RedEnvelope> redPackets) =>
        redPackets.OrderByDescending(static one => one.state == Open).ThenBy(static one => one.state).ThenByDescending(static one => one.time)
            .ThenByDescending(static one => one.id);

    internal static string GetPortrait(int job) => GeneralDefine.GetJobHeadPortrait(job > 10 ? job % 10 : job, 0);
}

/// <summary>The share of one player.</summary>
public readonly record struct FamilyRedPacktGrabinfo(string Name, int PlayerJob, int MoneyNum)
{
    public bool IsMine => Name == UIHelper.FormatPlayerText(PlayerDatas.Instance.baseData.PlayerName);
}
