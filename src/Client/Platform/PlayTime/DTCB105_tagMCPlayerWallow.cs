using Vexal.UI;

/// <summary>How long the player has been online today, in seconds, and whether that is limited for him.</summary>
public class HB105_tagMCPlayerWallow : GameNetPackBasic
{
    [BYTE] public byte Open;
    [DWORD] public uint OnlineTime;
}

/// <summary>How long the player has been online today. Minors, and those who have not proved their age, are limited to three hours.</summary>
public class DTCB105_tagMCPlayerWallow : DtcBasic<HB105_tagMCPlayerWallow>
{
    public const int Limit = 3 * 3600;

    /// <summary>The limit is for this player.</summary>
    public static bool antiAddictionOpen;
    /// <summary>Seconds, when the server last told them.</summary>
    public static uint onLineTime;
    /// <summary>On the clock that no player can set.</summary>
    static double toldAt = Clocks.ExactReal;

    public static int SecondsNow => (int)(Clocks.ExactReal - toldAt) + (int)onLineTime;

    /// <summary>He has played too long: the game does nothing by itself for him any more.</summary>
    public static bool forceOffLine => antiAddictionOpen && !LoginModel.Instance.IsProvenAdult && SecondsNow >= Limit;

    public override void Done(HB105_tagMCPlayerWallow time)
    {
        (antiAddictionOpen, onLineTime, toldAt) = (time.Open == 1, time.OnlineTime, Clocks.ExactReal);
        // While he logs in, the main interface will tell him.
        if (antiAddictionOpen && !DTC0403_tagPlayerLoginLoadOK.neverLoginOk) WindowCenter.Instance.Open<AntiAddictionWin>();
    }
}
