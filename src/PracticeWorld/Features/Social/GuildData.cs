namespace PracticeWorld.Features;

/// <summary>A guild as the world keeps it.</summary>
sealed class GuildData
{
    internal const byte Plain = 0, Elite = 1, Deputy = 2, Leader = 3;

    internal sealed class Member
    {
        public uint Id;
        public byte Duty;
        /// <summary>Contribution since he came, and of the last week.</summary>
        public uint Given, LastWeek;
        /// <summary>When a hero left the world; none while he is here, and for neighbours, who keep hours of their own.</summary>
        public DateTime? Left;
        /// <summary>Only of neighbours: a hero's own are asked from him.</summary>
        public string Name = "";
        public byte Job;
        public ushort Level;

        [System.Text.Json.Serialization.JsonIgnore] internal bool IsNeighbour => Name != "";
    }

    internal sealed class JoinRequest { public uint Id; public DateTime At; }

    public uint Id;
    public string Name = "", Notice = "";
    public ushort Level = 1;
    public uint Funds, Food;
    public bool TakesAll = true;
    public List<Member> Members = [];
    public List<JoinRequest> Wishes = [];

    /// <summary>The Monday of the week that these belong to.</summary>
    public DateTime Week;
    public uint WeekFunds, NoticesWritten, LastWeekGiven;
    public int Dinners;
    /// <summary>When the beast was called, and when it was over.</summary>
    public DateTime? DinnerCalled, DinnerOver;

    [System.Text.Json.Serialization.JsonIgnore] internal FamilyConfig Row => ServerTables<FamilyConfig>.Get(Level) ?? new();
    [System.Text.Json.Serialization.JsonIgnore] internal bool HasRoom => Members.Count < Row.memberCnt;
    [System.Text.Json.Serialization.JsonIgnore] internal Member? Head => Members.Find(static one => one.Duty == Leader);
    internal Member? Of(uint id) => Members.Find(one => one.Id == id);

    /// <summary>What counts by the week begins anew on Monday.</summary>
    internal void Turn(DateTime now)
    {
        var monday = now.Date.AddDays(-((int)now.DayOfWeek + 6) % 7);
        if (Week >= monday && !ClockChanges.IsFromWrongClock(Week, now.Date)) return;
        LastWeekGiven = (uint)Members.Sum(static one => one.Given - one.LastWeek);
        foreach (var one in Members) one.LastWeek = one.Given;
        (Week, WeekFunds, NoticesWritten, Dinners, DinnerCalled, DinnerOver) = (monday, 0, 0, 0, null, null);
    }
}
