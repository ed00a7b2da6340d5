using Vexal.UI;

// What there is to do in the dungeon around the hero, and the windows that say so.
public partial class DungeonModel
{
    const int Expelled = 100;

    /// <summary>Dungeons that have a window of their own in place of the aims. Empty for none at all.</summary>
    static readonly Dictionary<int, string> missionWindows = new()
    {
        [MapIds.TurningGrove] = "DungeonFairyLandWin", [MapIds.ElderGods] = "ElderGodAngerWin", [MapIds.OldBattlefield] = "DungeonAncientTargetWin",
        [MapIds.GuardSky] = "DungeonMultipleTaskWin", [MapIds.MountBoss] = "RidingPetBossHintWin", [MapIds.GuildWar] = "DungeonFairyLeagueMissionWin",
        [MapIds.PersonalBoss] = "PersonalDropRateWin", [MapIds.AllianceBoss] = "AllianceBossHintWin", [MapIds.SoulsDungeon] = "GatherSoulDungeonHintWin",
        [MapIds.GatedBoss] = "SablecrestDamageRankWin", [MapIds.MoonMeadowAbroad] = "HazyGrassDungeonWin", [MapIds.LastMeadowAbroad] = "HazyGrassDungeonWin", [MapIds.TreasureHall] = "", [MapIds.JarHall] = "",
    };
    /// <summary>The second of the two windows of aims.</summary>
    static readonly Dictionary<int, string> detailWindows = new() { [MapIds.HeavenBattle] = "XMZZMissionDetailsWin", [MapIds.GuildFeast] = "DungeonFairyFeastHintWin" };

    /// <summary>How the present dungeon stands.</summary>
    public DungeonMissionData mission { get; private set; }

    public event Action? updateMissionEvent, dungeonFairyLandChangeEvent;

    /// <summary>A text that cannot be read leaves everything as it was.</summary>
    public void UpdateMission(string json)
    {
        string text = UIHelper.ServerStringTrim(json);
        mission = RecordReading.Strict<DungeonMissionData>(text);
        int map = GetDataMapIdByMapId(Data.baseData.MapID);
        Tell(map, text);
        ShowMission(map);
        if (map == MapIds.TurningGrove) Signals.RaiseEach(dungeonFairyLandChangeEvent);
        Signals.RaiseEach(updateMissionEvent);
        if (mission.grade >= 1) OpenOnce("DungeonGradeWin");
    }

    /// <summary>Some features read the text for themselves.</summary>
    void Tell(int map, string text)
    {
        if (map == MapIds.GuildWar) ModelCenter.Instance.GetModel<FairyLeagueModel>().UpdateFairyWarHelp(text);
        if (map == MapIds.SoulsDungeon) ModelCenter.Instance.GetModel<GatherSoulDungeonModel>().OnReceiveDungeonMessage(text);
        if (map != MapIds.GuildFeast) return;
        Data.hero?.ShowArrow(mission.hasCollect == 0);
        ModelCenter.Instance.GetModel<FairyFeastModel>().OnReceiveHelpMessage(text);
    }

    void ShowMission(int map)
    {
        if (missionWindows.TryGetValue(map, out var own))
        {
            if (own.Length > 0) OpenOnce(own);
            return;
        }
        if (GetDungeonHintId(map, mission.lineID) == 0) return;
        OpenOnce("DungeonMissionHintWin");
        OpenOnce(detailWindows.GetValueOrDefault(map, "DungeonMissionDetailsWin"));
    }

    /// <summary>The client plays this dungeon and keeps its score itself.</summary>
    public void UpdateFakeDungeonMission(int dataMapId, DungeonMissionData data)
    {
        mission = data;
        if (dataMapId == MapIds.StrawJail) OpenOnce("DungeonMissionHintWin");
        if (dataMapId is MapIds.StrawJail or MapIds.KylinHalls) OpenOnce("DungeonMissionDetailsWin");
        if (dataMapId == MapIds.GatedBoss) OpenOnce("SablecrestDamageRankWin");
        Signals.RaiseEach(updateMissionEvent);
    }

    /// <summary>The hero has lost the right to stay among the elder gods.</summary>
    public bool IsElderGodExpel() => GetDataMapIdByMapId(Data.baseData.MapID) == MapIds.ElderGods && mission.score >= Expelled;

    /// <summary>What a stage asks for; null for a dungeon without aims. The first stage is 1.</summary>
    public List<DungeonTarget>? GetTargets(int dataMapId, int lineId, int step)
    {
        if (DungeonHintConfig.Get(GetDungeonHintId(dataMapId, lineId)) is not { } hint) return null;
        int stage = Math.Max(0, step - 1);
        (int Type, int[] Npcs, int[] Values)[] aims =
            [(hint.targetType1, hint.NPC1ID, hint.targetValue1), (hint.targetType2, hint.NPC2ID, hint.targetValue2), (hint.targetType3, hint.NPC3ID, hint.targetValue3)];
        return [.. aims.Take(hint.targetNum).Where(aim => stage < aim.Values.Length)
            .Select(aim => new DungeonTarget((DungeonTargetType)aim.Type, aim.Npcs.ElementAtOrDefault(stage), aim.Values[stage]))];
    }
}
