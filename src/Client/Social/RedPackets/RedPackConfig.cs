using Vexal.UI;

/// <summary>Kinds of red packets: amount, number of shares, and the time at which the system gives them.</summary>
public class RedPackConfig : TableRow<RedPackConfig>
{
    /// <summary>
    /// Types of red packets: paid by a player, the first days of a server, two kinds of the system on festivals, and achievements during a
    /// festival. All other types belong to guilds.
    /// </summary>
    public const int PaidByPlayer = 0, OSRedEnvelopeType = 5, FESTIVALSYSTEMREDPACK1 = 31, FESTIVALSYSTEMREDPACK2 = 32, FESTIVALTASKREDPACKTYPE = 33;
    /// <summary>
    /// Limits for red packets that a player pays for: the minimum VIP level, the maximum amount, and the maximum length of the wish.
    /// </summary>
    public const int MinVipLevel = 6, MaxAmount = 999, MaxWishLength = 30;

    public int id, RedEnvelopeType, RedEnvelopeAmount, MoneyType, PacketCnt, LeaderOwn;
    public string content, PacketOpenTime;
    public int ValidMinutes;

    public static bool IsFromGuild(int type) =>
        type is not (OSRedEnvelopeType or FESTIVALSYSTEMREDPACK1 or FESTIVALSYSTEMREDPACK2 or FESTIVALTASKREDPACKTYPE);
    public static bool IsFromSystem(int type) => type is FESTIVALSYSTEMREDPACK1 or FESTIVALSYSTEMREDPACK2;

    /// <summary>
    /// Time at which the system gives the red packet. If the cell is invalid, a date in the past is used, so the red packet has expired.
    /// </summary>
    public DateTime OpenTime
    {
        get
        {
            int[] date = [2018, 1, 1], time = [1, 20];
            if ((PacketOpenTime ?? "").Split(' ') is [var day, var hour])
            {
                if (day.Split('-') is { Length: 3 } read) date = Array.ConvertAll(read, static part => Numbers.Read<int>(part.Trim()));
                if (hour.Split(':') is { Length: 2 } clock) time = Array.ConvertAll(clock, static part => Numbers.Read<int>(part.Trim()));
            }
            return new(date[0], date[1], date[2], time[0], time[1], 0);
        }
    }

    public DateTime EndTime => OpenTime.AddMinutes(ValidMinutes);

    public static string GetName(int type) => GetValues().Find(row => row.RedEnvelopeType == type)?.content ?? "";
}

/// <summary>Achievements in the first days of a server for which a player can give a red packet.</summary>
public class OSRedAchieveConfig : TableRow<OSRedAchieveConfig>
{
    public int id;
    public string typeName;
    public int[] Achieves;
    public int func;
    public string Icon;
}

/// <summary>Achievements during a festival for which a player can give a red packet, by day.</summary>
public class FestivalRedpackTaskConfig : TableRow<FestivalRedpackTaskConfig>
{
    public int ID, FeastDay;
    public int[] achievements;
    public string typeName, Icon;
}
