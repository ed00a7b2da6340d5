using System.Globalization;

namespace PracticeWorld.Features;

/// <summary>The server's time, and the number of days since it was opened.</summary>
sealed class ServerTime : Feature
{
    /// <summary>Time in seconds as the client counts it.</summary>
    internal static uint ToTimestamp(DateTime time) => (uint)Math.Max(0, (time - TimeUtility.OriginalTime).TotalSeconds);
    internal static uint Now => ToTimestamp(Clocks.Now);

    protected override int Order => -50;

    DateTime today = Clocks.Now.Date;

    /// <summary>Calls <see cref="Feature.OnNewDay"/> for all online heroes at midnight.</summary>
    public override void OnUpdate(double seconds)
    {
        if (Clocks.Now.Date == today) return;
        today = Clocks.Now.Date;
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

    void Answer(Session session, CA002_tagClientRequestServerTime request)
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
