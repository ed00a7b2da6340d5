using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;
using Vexal.UI;

/// <summary>The guild feast: which players are there, and the transmission, in which one member gives experience to another.</summary>
public class FairyFeastModel : Model, IBeforePlayerDataInitialize
{
    public const int FeastMap = MapIds.GuildFeast;
    const byte SitDownAction = 0, GetUpAction = 1;

    public readonly List<uint> fairyFeastPlayers = [];
    /// <summary>The player with whom the hero does the transmission, or 0 for none.</summary>
    public uint transmitPlayer { get; private set; }

    /// <summary>Seconds of the whole scene.</summary>
    [Tunable("FairyFeastTransmit", 2, Scale = 0.001, IsOptional = true)] public float transmitCostSeconds { get; private set; } = 8.5f;
    /// <summary>Seconds until the scene's progress bar is full.</summary>
    [Tunable("FairyFeastTransmit", 5, Scale = 0.001, IsOptional = true)] public float transmitExpSeconds { get; private set; } = 7.7f;
    /// <summary>Number of groups of experience numbers that rise during the scene.</summary>
    [Tunable("FairyFeastTransmit", 3, IsOptional = true)] public int expFlyStage { get; private set; } = 3;
    /// <summary>Number of experience numbers in each group.</summary>
    [Tunable("FairyFeastTransmit", 4, IsOptional = true)] public int expFlyCount { get; private set; } = 3;
    [Tunable("FamilyPartySitAward")] string expFormula { get; set; } = "";
    /// <summary>Full levels of experience that the transmission gives in addition to the formula.</summary>
    [Tunable("FamilyPartySitAward", 2)] int riseLevel { get; set; }

    public ulong totalExp { get; private set; }
    /// <summary>Day of the week → time of the quiz.</summary>
    readonly Dictionary<int, HourMinute> normalQuestionTimes = [];
    /// <summary>The members in the order of the list from which the player chooses.</summary>
    public readonly List<PlayerFairyData.FairyMember> displayFairyMembers = [];

    public event Action? fairyFeastPlayerUpdate;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Init() => TunableReader.Fill(this);
    /// <summary>Reads "20:34", the time of the quiz on each day.</summary>
    [Tunable("FamilyPartyQuestions", IsOptional = true)]
    void ReadQuestionTimes(string cell) { for (int day = 0; day < 7; day++) normalQuestionTimes[day] = new(cell, 0); }

    public void OnBeforePlayerDataInitialize() => ResetHelpMessage();

    public void ResetHelpMessage()
    {
        fairyFeastPlayers.Clear();
        transmitPlayer = 0;
    }

    public void OnReceiveHelpMessage(string mission)
    {
        if (RecordReading.TryParse(mission) is not JObject json || !json.TryGetValue("familyPartyPlayer", out var players)) return;
        fairyFeastPlayers.Clear();
        if (players is JArray list) fairyFeastPlayers.AddRange(list.Select(static one => (uint)one));
        Signals.RaiseEach(fairyFeastPlayerUpdate);
    }

    public void Transmit(PlayerFairyData.FairyMember member)
    {
        if (member.PlayerID == Data.PlayerId) return;
        if (member.Exattr2 != 0) { SysNotifyMgr.Instance.ShowTip("FairyFeastPlayerOffline"); return; }
        if (!fairyFeastPlayers.Contains(member.PlayerID)) { SysNotifyMgr.Instance.ShowTip("PartySitFail"); return; }
        transmitPlayer = member.PlayerID;
        RoleParticularModel.Instance.ViewFairyFeastTransmit((int)member.PlayerID);
        GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction { ActionType = SitDownAction, ActionInfo = member.PlayerID });
    }

    public void TransmitComplete() => GameNetSystem.Instance.SendInfo(new CA508_tagCMDoFBAction { ActionType = GetUpAction });

    /// <summary>Starts the scene when the hero sits down, and computes the experience.</summary>
    public void UpdateTransmitState(H0411_tagPlayerSit sit)
    {
        if (Data.baseData.MapID != FeastMap || sit.PlayerID != Data.PlayerId || sit.Type != SitDownAction) return;
        totalExp = GetTransmitExp(Data.baseData.LV, Data.worldLv, riseLevel, expFormula, PlayerLVConfig.GetValues());
        FairyFeastTransmitShow.Instance.Open();
    }

    /// <summary>
    /// Experience for the given number of full levels, plus the formula for the last of them. Near the maximum level the last row of the table is
    /// used.
    /// </summary>
    internal static ulong GetTransmitExp(int level, long worldLevel, int levels, string? formula, IReadOnlyCollection<PlayerLVConfig> rows)
    {
        var reached = rows.Where(row => row.LV <= level + levels).MaxBy(static row => row.LV);
        return (ulong)rows.Where(row => row.LV >= level && row.LV < level + levels).Sum(static row => row.Exp)
            + Equation.Calculate<ulong>(formula, ("worldlv", worldLevel), ("reLV", reached?.LV ?? 0), ("reExp", reached?.ReExp ?? 0));
    }

    public bool TryGetQuestionTime([NotNullWhen(true)] out HourMinute? time)
    {
        time = normalQuestionTimes.TryGetValue((int)TimeUtility.ServerNow.DayOfWeek, out var hours) ? hours : null;
        return time is not null;
    }
}
