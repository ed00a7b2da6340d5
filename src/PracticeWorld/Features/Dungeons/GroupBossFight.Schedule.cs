namespace PracticeWorld.Features;

// Opening hours of the bosses and their announcements.
abstract partial class GroupBossFight
{
    readonly HashSet<int> openLines = [];
    double nextUpdate;

    static int Today => (int)Clocks.Now.DayOfWeek;
    int GetLineKey(uint line) => Map * MaxLines + (int)line;

    /// <summary>
    /// Today's opening hours of a line, or null if there are none. If there are fewer hours than bosses, the last bosses share the last hours.
    /// </summary>
    protected (TimeSpan From, TimeSpan To)? GetOpeningHours(int line)
    {
        var today = ServerTables<DungeonStateTimeConfig>.All
            .Where(row => row.DataMapID == Map && row.CanEnter == 1 && (row.StartWeekday == 0 || row.StartWeekday % 7 == Today))
            .OrderBy(static row => row.StartHour * 60 + row.StartMinute).ToArray();
        return today.Length == 0 ? null : today[Math.Min(line, today.Length - 1)] is var row
            ? (new(row.StartHour, row.StartMinute, 0), new(row.EndHour, row.EndMinute, 0)) : null;
    }

    /// <summary>Duration in seconds of a fight that starts now.</summary>
    protected virtual double GetDuration(int line) => (GetOpeningHours(line)!.Value.To - Clocks.Now.TimeOfDay).TotalSeconds;

    protected virtual bool IsOpen(int line) =>
        GetOpeningHours(line) is var (from, to) && Clocks.Now.TimeOfDay >= from && Clocks.Now.TimeOfDay < to;
    protected virtual bool IsBossDead(int line) =>
        !ClockChanges.IsNewDay(World.Saved<LastKills>().Days.GetValueOrDefault(GetLineKey((uint)line)), Clocks.Now.Date);

    public override void OnLogin(Hero hero) => SendState(hero);
    public override void OnNewDay(Hero hero) => SendState(hero);

    public override void OnUpdate(double seconds)
    {
        base.OnUpdate(seconds);
        if (Clocks.ExactReal < nextUpdate || !World.Heroes.Any()) return;
        nextUpdate = Clocks.ExactReal + 1;
        for (int line = 0; line < BossIds.Length; line++)
            if (!IsOpen(line)) openLines.Remove(line);
            else if (openLines.Add(line)) AnnounceOpening(line);
    }

    protected virtual void AnnounceOpening(int line)
    {
        foreach (var hero in World.Heroes)
        {
            SendState(hero);
            if (CanTakePart(hero) && !IsBossDead(line)) Notices.Send(hero, $"Hunt_{BossIds[line]}");
        }
    }

    /// <summary>Sends the number of players and the boss's health of each line to the entry window.</summary>
    protected void Answer(Hero hero, CA004_tagCGGetFBLinePlayerCnt request)
    {
        if (request.MapID != Map) return;
        hero.Send(new HA007_tagGCFBLinePlayerCnt
        {
            MapID = (uint)Map,
            FBLineInfoList = [.. Enumerable.Range(0, BossIds.Length).Select(line =>
            {
                var instance = instances.GetValueOrDefault((uint)line);
                return new HA007_tagGCFBLinePlayerCnt.tagGCFBLineInfo
                {
                    FBLineID = (byte)line, PlayerCnt = (ushort)(instance is null ? 0 : GetHeroes(instance).Count() + instance.Guests.Length),
                    ExtraStr = $"{(IsBossDead(line) ? 0 : instance is null ? 100 : fights[instance.Key].Health)}",
                };
            })],
        });
    }
}
