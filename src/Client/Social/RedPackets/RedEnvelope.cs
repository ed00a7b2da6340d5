namespace Vexal.UI;

/// <summary>A red letter, as far as the hero knows it.</summary>
public class RedEnvelope(int id)
{
    /// <summary>Not given yet; open to all; the hero has his share; nothing is left.</summary>
    public const int Held = 0, Open = 1, Taken = 2, Empty = 3;

    public readonly int id = id;
    public int player, job, moneyType, moneyNum, type, packCount, state;
    public uint time;
    public string playerName = "", Wish = "";

    public bool IsMine => player == PlayerDatas.Instance.PlayerId;
    public bool IsOfGuild => RedPackConfig.IsOfGuild(type);
    /// <summary>For something done, and given to everybody.</summary>
    public bool IsOfTask => type is RedPackConfig.OSRedEnvelopeType or RedPackConfig.FESTIVALTASKREDPACKTYPE;
    /// <summary>In his own words; without any the guild reads what it is for, and others are wished luck.</summary>
    public string Text => Wish != "" ? Wish : !IsOfGuild ? Language.Get("Z1057")
        : type == RedPackConfig.Own ? Language.Get("AnswerThree_Z") : RedPackConfig.NameOf(type);

    internal void Read(HA404_tagGCFamilyRedPacketInfo.tagRedPacketInfo told)
    {
        (player, job, time) = ((int)told.PlayerID, told.PlayeJob, told.Time);
        (playerName, Wish) = (UIHelper.GivenName(told.Name), UIHelper.GivenName(told.Wish));
        (moneyType, moneyNum, type) = (told.MoneyType, told.MoneyNum, told.GetWay);
        (packCount, state) = (told.PacketCnt, told.State);
    }

    /// <summary>What can be opened first, then the latest.</summary>
    internal static IEnumerable<RedEnvelope> InOrder(IEnumerable<RedEnvelope> letters) =>
        letters.OrderByDescending(static one => one.state == Open).ThenBy(static one => one.state).ThenByDescending(static one => one.time)
            .ThenByDescending(static one => one.id);

    internal static string HeadOf(int job) => GeneralDefine.GetJobHeadPortrait(job > 10 ? job % 10 : job, 0);
}

/// <summary>Who got how much of a letter.</summary>
public readonly record struct FamilyRedPacktGrabinfo(string Name, int PlayerJob, int MoneyNum)
{
    public bool IsMine => Name == UIHelper.GivenName(PlayerDatas.Instance.baseData.PlayerName);
}
