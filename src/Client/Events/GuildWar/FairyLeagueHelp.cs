using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>The two sides of a war between guilds.</summary>
public enum FairyCampType { None, Red, Blue }

/// <summary>A pickup on the battlefield. PosIndex is its position, NPCID its type, and Atk is 1 while a player is taking it.</summary>
public record struct FairyWarBuff(int PosIndex, int NPCID, int Atk);

/// <summary>State of one side. BuffResPointPer is the speed bonus from pickups in hundredths of a percent.</summary>
public record struct FairyWarHelpInfo(double ResPoint, int MemCount, int BuffResPoint, int BuffResPointPer, int BuffAttrLV);

/// <summary>Winning streaks of both guilds, and whether this is the last battle of the season.</summary>
public record struct FairyWarEnter(int[]? WinCount, int IsFinalMatch);

/// <summary>State of a guild league battle, as the server sends it.</summary>
public class FairyLeagueHelp
{
    public FairyWarBuff[]? fairyWarBuffs { get; internal set; }
    /// <summary>Crystals that a player is taking right now.</summary>
    public int[]? FairyWarCrystalAtks { get; internal set; }
    /// <summary>Side → crystals that it holds.</summary>
    public Dictionary<int, int[]> fairyWarCrystalDict { get; internal set; } = [];
    /// <summary>Both sides; red comes first.</summary>
    public FairyWarHelpInfo[]? fairyWarHelpInfos { get; internal set; }
    public FairyWarEnter fairyWarEnter { get; internal set; }

    public FairyCampType GetCrystalBelongCamp(int npcId) => (FairyCampType)fairyWarCrystalDict.FirstOrDefault(camp => camp.Value.Contains(npcId)).Key;

    /// <summary>The opposing guild's winning streak; 0 if it is unknown.</summary>
    internal int GetOpponentStreak(int camp) =>
        fairyWarEnter.WinCount is { Length: >= 2 } streaks ? streaks[camp == (int)FairyCampType.Red ? 1 : 0] : 0;
}

public partial class FairyLeagueModel
{
    public FairyLeagueHelp fairyLeagueHelp { get; } = new();

    public event Action? UpdateFairyWarHelpEvent, UpdateWarBuffEvent, UpdateWarCrystalEvent, CrystalBelongChangeEvent;

    /// <summary>Applies a state update. Values that the JSON doesn't contain keep their old value; invalid JSON changes nothing.</summary>
    public void UpdateFairyWarHelp(string mission)
    {
        if (RecordReading.TryParse(mission) is not JObject values) return;
        var changes = new List<Action>();
        try { foreach (var (name, value) in values) if (Read(name, value!) is { } change) changes.Add(change); }
        catch (Exception failure) when (failure is FormatException or InvalidCastException or Newtonsoft.Json.JsonException)
        {
            DebugEx.LogErrorFormat("FairyLeagueModel.UpdateFairyWarHelp: {0}: {1}", failure.Message, mission);
            return;
        }
        foreach (var change in changes) change();
        Signals.RaiseEach(UpdateFairyWarHelpEvent);
    }

    Action? Read(string name, JToken value)
    {
        var help = fairyLeagueHelp;
        switch (name)
        {
            case "familyWar_Buff":
                var buffs = RecordReading.ReadStrict<FairyWarBuff[]>(value);
                return () => { help.fairyWarBuffs = buffs; Signals.RaiseEach(UpdateWarBuffEvent); };
            case "familyWar_CrystalAtk":
                int[] attacked = RecordReading.ReadStrict<int[]>(value);
                return () => { help.FairyWarCrystalAtks = attacked; Signals.RaiseEach(UpdateWarCrystalEvent); };
            case "familyWar_Crystal":
                var held = ((JObject)value).Properties()
                    .ToDictionary(static camp => Numbers.Read<int>(camp.Name), static camp => RecordReading.ReadStrict<int[]>(camp.Value));
                return () => { help.fairyWarCrystalDict = held; Signals.RaiseEach(UpdateWarCrystalEvent); Signals.RaiseEach(CrystalBelongChangeEvent); };
            case "familyWar_HelpInfo":
                var sides = RecordReading.ReadStrict<FairyWarHelpInfo[]>(value);
                return () => help.fairyWarHelpInfos = sides;
            case "familyWar_Enter":
                var enter = RecordReading.ReadStrict<FairyWarEnter>(value);
                return () => help.fairyWarEnter = enter;
            default: return null;
        }
    }

    public void ClearFairyWarHelp()
    {
        var help = fairyLeagueHelp;
        (help.fairyWarBuffs, help.FairyWarCrystalAtks, help.fairyWarHelpInfos) = (null, null, null);
        (help.fairyWarCrystalDict, help.fairyWarEnter) = ([], default);
        (fairyLeagueGroupId, fairyLeagueWinFaction, fairyLeagueTotalTime) = (0, 0, 0);
    }
}
