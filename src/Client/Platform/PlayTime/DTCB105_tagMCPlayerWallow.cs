using Vexal.UI;

/// <summary>The player's online time today in seconds, and whether it is limited.</summary>
public class HB105_tagMCPlayerWallow : GameNetPackBasic
{
    [BYTE] public byte Open;
    [DWORD] public uint OnlineTime;
}

/// <summary>Stores the player's online time. Minors and players who have not verified their age are limited to three hours a day.</summary>
public class DTCB105_tagMCPlayerWallow : DtcBasic<HB105_tagMCPlayerWallow>
{
    public const int MaxOnlineSeconds = 3 * 3600;

    /// <summary>True if the player's online time is limited.</summary>
    public static bool antiAddictionOpen;
    /// <summary>Online time in seconds, as last sent by the server.</summary>
    public static uint onLineTime;
    /// <summary>Time when the server sent it, on a clock that the player can't change.</summary>
    static double receivedTime = Clocks.ExactReal;

    public static int OnlineSeconds => (int)(Clocks.ExactReal - receivedTime) + (int)onLineTime;

    /// <summary>True if the player has exceeded the limit. Automatic fighting and similar functions are then disabled.</summary>
    public static bool forceOffLine => antiAddictionOpen && !LoginModel.Instance.IsVerifiedAdult && OnlineSeconds >= MaxOnlineSeconds;

    // The limit of one player doesn't hold for the next one on the same computer.
    static DTCB105_tagMCPlayerWallow() => GameNetSystem.logOutEvent += static () => antiAddictionOpen = false;

    public override void Done(HB105_tagMCPlayerWallow time)
    {
        (antiAddictionOpen, onLineTime, receivedTime) = (time.Open == 1, time.OnlineTime, Clocks.ExactReal);
        // During a login the main screen shows the window later.
        if (antiAddictionOpen && !DTC0403_tagPlayerLoginLoadOK.neverLoginOk) WindowCenter.Instance.Open<AntiAddictionWin>();
    }
}
