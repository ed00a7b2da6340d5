using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>A guild as it is saved. Dishes is the stock with which the guild boss is called.</summary>
sealed class GuildData
{
    internal const byte MemberDuty = 0, Elite = 1, DeputyDuty = 2, Leader = 3;

    internal sealed class Member
    {
        public uint Id;
        public byte Duty;
        /// <summary>The member's total contribution at the start of the week.</summary>
        public uint LastWeek;
        /// <summary>The member's total contribution.</summary>
        [JsonPropertyName("Given")] public uint Contribution;
        /// <summary>When the member's hero went offline; null while he is online. Simulated members have fixed hours instead.</summary>
        [JsonPropertyName("Left")] public DateTime? OfflineSince;
        /// <summary>Only set for simulated members. The data of players is read from their heroes.</summary>
        public string Name = "";
        public byte Job;
        public ushort Level;

        [System.Text.Json.Serialization.JsonIgnore] internal bool IsSimulated => Name != "";
    }

    internal sealed class JoinRequest { public uint Id; public DateTime At; }

    public uint Id;
    public string Name = "", Notice = "";
    public ushort Level = 1;
    public uint Funds;
    [JsonPropertyName("Food")] public uint Dishes;
    public bool TakesAll = true;
    /// <summary>
    /// When the first simulated members join; null after that. In guilds that were saved without this field the time is long past, so their
    /// first simulated members join at the next login of a member.
    /// </summary>
    public DateTime? NpcsComeAt = DateTime.MinValue;
    public List<Member> Members = [];
    [JsonPropertyName("Wishes")] public List<JoinRequest> Applications = [];

    /// <summary>The Monday of the week to which the following counts belong. BossCalls counts how often the guild boss was called.</summary>
    public DateTime Week;
    public uint WeekFunds, NoticesWritten, LastWeekGiven;
    [JsonPropertyName("Dinners")] public int BossCalls;
    /// <summary>When the guild boss was called.</summary>
    [JsonPropertyName("DinnerCalled")] public DateTime? BossCalledAt;
    /// <summary>When the fight against the guild boss was over.</summary>
    [JsonPropertyName("DinnerOver")] public DateTime? BossFightEndedAt;

    [System.Text.Json.Serialization.JsonIgnore] internal FamilyConfig Row => ServerTables<FamilyConfig>.Get(Level) ?? new();
    [System.Text.Json.Serialization.JsonIgnore] internal bool HasRoom => Members.Count < Row.memberCnt;
    /// <summary>True from the call until the fight is over.</summary>
    [System.Text.Json.Serialization.JsonIgnore] internal bool IsBossCalled => BossCalledAt is not null && BossFightEndedAt is null;
    [System.Text.Json.Serialization.JsonIgnore] internal Member? LeadingMember => Members.Find(static one => one.Duty == Leader);
    internal Member? GetMember(uint id) => Members.Find(one => one.Id == id);

    /// <summary>Called when nobody has come to the boss in time. The call doesn't count, and the guild gets its dishes back.</summary>
    internal void CancelBoss()
    {
        BossCalledAt = null;
        BossCalls = Math.Max(0, BossCalls - 1);
        Dishes += (uint)Guilds.DishesPerBoss;
    }

    /// <summary>Resets the weekly counts on Monday.</summary>
    internal void UpdateWeek(DateTime now)
    {
        var monday = now.Date.AddDays(-((int)now.DayOfWeek + 6) % 7);
        if (Week >= monday && !ClockChanges.IsFromWrongClock(Week, now.Date)) return;
        if (IsBossCalled) CancelBoss();
        LastWeekGiven = (uint)Members.Sum(static one => one.Contribution - one.LastWeek);
        foreach (var member in Members) member.LastWeek = member.Contribution;
        (Week, WeekFunds, NoticesWritten, BossCalls, BossCalledAt, BossFightEndedAt) = (monday, 0, 0, 0, null, null);
    }
}
