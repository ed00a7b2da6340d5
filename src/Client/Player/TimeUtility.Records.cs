/*
 * Applies the server's date, opening day and role creation records to static clock fields that the
 * class shares. The two packet handlers hand their records to the OnRefresh methods, and an
 * opening-day record is recast as a date-time record so that both take the same path. That path
 * stores the time, raises the events and starts a 60-second countdown whose callback sends the
 * next request, so each reply drives the following one. Records from the cross server set only
 * that server's clock and raise none of the events.
 */
using System.Globalization;

/// <summary>Server records that set the client's clock.</summary>
public static partial class TimeUtility
{
    const float SyncSeconds = 60;
    static readonly Action<float> syncCallback = static _ => SyncServerTime();

    public static event Action? OnCreateRoleTimeRefresh, OnServerTimeRefresh, OnServerOpenDayRefresh;
    /// <summary>Raised with the difference when the server's clock was set, or its computer has slept.</summary>
    public static event Action<TimeSpan>? OnServerTimeJump;
    /// <summary>The server sends whole seconds, so a smaller difference is none.</summary>
    const double MinJumpSeconds = 2;

    public static void OnRefreshServerTime(HA004_tagServerDateTime package)
    {
        // The DateTime constructor throws on an impossible date, such as month 0, before any clock
        // field is touched.
        var time = new DateTime(package.Year, package.Month, package.Day, package.Hour, package.Minute, package.Second);
        // The time is stored together with the real-time reading at its arrival. The two belong
        // together: replacing one alone would shift whatever is computed from the pair.
        if (package.socketType == ServerType.CrossSever) (s_CrossServerTime, _crossCheckTime) = (time, Clocks.ExactReal);
        else
        {
            // Must be taken before the clock is overwritten, while ServerNow still gives the
            // client's own estimate. A record of 12:00:05 against an estimate of 12:00:02 gives +3
            // seconds.
            var jump = time - ServerNow;
            (s_ServerTime, _checkTime) = (time, Clocks.ExactReal);
            // Duration drops the sign, so a clock set back by 3 seconds is reported as well as one
            // set forward, while 1 second is not.
            if (jump.Duration().TotalSeconds >= MinJumpSeconds) Signals.RaiseEach(OnServerTimeJump, jump);
            Signals.RaiseEach(OnServerTimeRefresh);
        }
        TimeDownMgr.Instance.Begin(TimeDownMgr.CoolTimeType.SyncServerTime, SyncSeconds, syncCallback, SyncSeconds);
    }

    public static void OnRefreshServerOpenDay(HA005_tagOpenServerDay package)
    {
        bool isMainServer = package.socketType != ServerType.CrossSever;
        if (isMainServer)
        {
            OpenDay = package.Day;
            IsMixServer = package.IsMixServer == 1;
            MixOpenDay = package.MixDay;
            // DayOfWeek counts Sunday as 0, so 7 needs its own case. The values 1 to 6 match by
            // cast: 3 becomes Wednesday.
            openServerDayOfWeek = package.OpenWeekday == 7 ? DayOfWeek.Sunday : (DayOfWeek)package.OpenWeekday;
        }
        // Comes after the day fields are set, so listeners to the clock events raised in this call
        // already see the new opening day.
        OnRefreshServerTime(new()
        {
            socketType = package.socketType,
            Year = package.NowYear, Month = package.NowMonth, Day = package.NowDay,
            Hour = package.NowHour, Minute = package.NowMinute, Second = package.NowSecond, MicSecond = package.NowMicSecond,
        });
        if (isMainServer) Signals.RaiseEach(OnServerOpenDayRefresh);
    }

    public static void OnRefreshCreateRoleTime(HA124_tagMCPlayerInfo package)
    {
        if (package.socketType == ServerType.CrossSever) return;
        // Parse throws on unreadable text, which leaves both fields as they were and raises no
        // event. The invariant culture keeps the result independent of the device's language.
        createRoleTime = DateTime.Parse(UIHelper.GetTime(package.CreateRoleTime), CultureInfo.InvariantCulture);
        createRoleTimeTail = createRoleTime.Date;
        Signals.RaiseEach(OnCreateRoleTimeRefresh);
        DebugEx.LogFormat("CreateRoleTime {0}  CreateDays {1}", createRoleTimeTail, CreateDays);
    }

    /// <summary>Requests the server's time. The next request follows 60 seconds after the reply.</summary>
    public static void SyncServerTime()
    {
        GameNetSystem.Instance.SendInfo(new CA002_tagClientRequestServerTime());
        // The cross server has a clock of its own, so it is asked separately, and only while
        // connected.
        if (GameNetSystem.Instance.crossServerSocketConnected) GameNetSystem.Instance.SendToCrossServer(new CA002_tagClientRequestServerTime());
    }
}

/// <summary>Date and time of the server.</summary>
public class HA004_tagServerDateTime : GameNetPackBasic
{
    [WORD] public ushort Year;
    [BYTE] public byte Month, Day, Hour, Minute, Second;
    [DWORD] public uint MicSecond;
}

public class DTCA004_tagServerDateTime : DtcBasic<HA004_tagServerDateTime>
{
    public override void Done(HA004_tagServerDateTime package) => TimeUtility.OnRefreshServerTime(package);
}

/// <summary>Days since the server opened and since servers were merged into it, with the server's date and time.</summary>
public class HA005_tagOpenServerDay : GameNetPackBasic
{
    [WORD] public ushort Day;
    [BYTE] public byte IsMixServer;
    [WORD] public ushort MixDay;
    /// <summary>1 is Monday, 7 is Sunday.</summary>
    [BYTE] public byte OpenWeekday;
    [WORD] public ushort NowYear;
    [BYTE] public byte NowMonth, NowDay, NowHour, NowMinute, NowSecond;
    [DWORD] public uint NowMicSecond;
}

public class DTCA005_tagOpenServerDay : DtcBasic<HA005_tagOpenServerDay>
{
    public override void Done(HA005_tagOpenServerDay package) => TimeUtility.OnRefreshServerOpenDay(package);
}

[Wrapped(0x1801)] public class CA002_tagClientRequestServerTime : GameNetPackBasic;
