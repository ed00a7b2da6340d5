using System.Globalization;

namespace PracticeWorld.Features;

/// <summary>The server's time, and the number of days since it was opened.</summary>
sealed class ServerTime : Feature
{
    /// <summary>Time in seconds as the client counts it.</summary>
    internal static uint ToTimestamp(DateTime time) => (uint)Math.Max(0, (time - TimeUtility.OriginalTime).TotalSeconds);
    internal static uint Now => ToTimestamp(Clocks.Now);

    protected override int Order => -50;

    const double MaxClockDrift = 1;

    DateTime today = Clocks.Now.Date, lastTime = Clocks.Now;

    /// <summary>Calls <see cref="Feature.OnNewDay"/> for all online heroes at midnight.</summary>
    public override void OnUpdate(double seconds)
    {
        var now = Clocks.Now;
        // The computer has slept, or its clock was set. The clients would only notice it with their next request, up to a minute later.
        if (Math.Abs((now - lastTime).TotalSeconds - seconds) > MaxClockDrift)
            foreach (var session in World.Sessions.Where(static session => session.Hero is not null)) SendTime(session);
        lastTime = now;
        if (now.Date == today) return;
        today = now.Date;
        foreach (var hero in World.OnlineHeroes.ToArray()) World.ForEachFeature(feature => feature.OnNewDay(hero));
    }

    public override void OnNewDay(Hero hero) => SendDay(hero);

    public override void OnLogin(Hero hero)
    {
        SendDay(hero);
        hero.Send(new HA124_tagMCPlayerInfo { IsAdult = 1,
            CreateRoleTime = hero.Created.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) });
    }

    void SendDay(Hero hero)
    {
        DateTime now = Clocks.Now, opened = World.Accounts.Opened;
        hero.Send(new HA005_tagOpenServerDay
        {
            Day = (ushort)Math.Max(0, (now.Date - opened.Date).Days),
            OpenWeekday = (byte)(opened.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)opened.DayOfWeek),
            NowYear = (ushort)now.Year, NowMonth = (byte)now.Month, NowDay = (byte)now.Day, NowHour = (byte)now.Hour, NowMinute = (byte)now.Minute,
            NowSecond = (byte)now.Second,
        });
    }

    void Answer(Session session, CA002_tagClientRequestServerTime request) => SendTime(session);

    static void SendTime(Session session)
    {
        var now = Clocks.Now;
        session.Send(new HA004_tagServerDateTime
        {
            Year = (ushort)now.Year, Month = (byte)now.Month, Day = (byte)now.Day, Hour = (byte)now.Hour, Minute = (byte)now.Minute,
            Second = (byte)now.Second,
        });
    }

    /// <summary>Sends the server's time in milliseconds as a value of the hero, because the client reads it there.</summary>
    void Answer(Session session, CA102_tagCMWorldTick request)
    {
        if (session.Hero is { } hero)
            session.Send(new H0418_tagObjInfoRefresh { ObjID = hero.ID, RefreshType = (byte)PlayerDataType.Tick, Value = Clocks.Ticks });
    }
}
