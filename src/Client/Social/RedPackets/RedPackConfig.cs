using Vexal.UI;

/// <summary>The kinds of red letters: what is in them, for how many, and when a place gives one.</summary>
public class RedPackConfig : TableRow<RedPackConfig>
{
    /// <summary>
    /// Where a letter comes from: somebody's own purse, the first days of a world, the place itself on a great feast or a small one, or something
    /// done on a feast. All other numbers belong to guilds.
    /// </summary>
    public const int Own = 0, OSRedEnvelopeType = 5, FESTIVALSYSTEMREDPACK1 = 31, FESTIVALSYSTEMREDPACK2 = 32, FESTIVALTASKREDPACKTYPE = 33;
    /// <summary>Who pays for one himself: from which rank of honour on, how much at once, and with how many letters of words.</summary>
    public const int GuestRank = 6, MostAtOnce = 999, LongestWish = 30;

    public int id, RedEnvelopeType, RedEnvelopeAmount, MoneyType, PacketCnt, LeaderOwn;
    public string content, PacketOpenTime;
    public int ValidMinutes;

    public static bool IsOfGuild(int type) =>
        type is not (OSRedEnvelopeType or FESTIVALSYSTEMREDPACK1 or FESTIVALSYSTEMREDPACK2 or FESTIVALTASKREDPACKTYPE);
    public static bool IsOfPlace(int type) => type is FESTIVALSYSTEMREDPACK1 or FESTIVALSYSTEMREDPACK2;

    /// <summary>When a place gives it, as the letter itself tells. What can't be read is an early morning long ago.</summary>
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

    public static string NameOf(int type) => GetValues().Find(row => row.RedEnvelopeType == type)?.content ?? "";
}

/// <summary>Deeds of the first days for which one may give a red letter.</summary>
public class OSRedAchieveConfig : TableRow<OSRedAchieveConfig>
{
    public int id;
    public string typeName;
    public int[] Achieves;
    public int func;
    public string Icon;
}

/// <summary>The same for the days of a feast.</summary>
public class FestivalRedpackTaskConfig : TableRow<FestivalRedpackTaskConfig>
{
    public int ID, FeastDay;
    public int[] achievements;
    public string typeName, Icon;
}
