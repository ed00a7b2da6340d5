using System.Reflection;
using Vexal.UI;

/// <summary>Names the maps to which a class of <see cref="MapRules"/> applies.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RulesForMapAttribute(params int[] maps) : Attribute
{
    public int[] Maps => maps;
}

/// <summary>
/// What happens in a dungeon: the windows that open, how it ends, and how the hero leaves. The table DungeonScreen has most of the settings.
/// A dungeon with behaviour of its own has a derived class, which is found by its attribute:
/// <code>
/// [RulesForMap(MapIds.RealmFight)]
/// sealed class RealmFightMapRules : MapRules
/// {
///     public override void OnEnded(DungeonResult result) { base.OnEnded(result); ... }
/// }
/// </code>
/// </summary>
public class MapRules
{
    static readonly Dictionary<int, MapRules> rulesByMap = new(
        from type in ClassNames.FindSubclasses(typeof(MapRules))
        from map in type.GetCustomAttribute<RulesForMapAttribute>()?.Maps ?? []
        select KeyValuePair.Create(map, Create(type, map)));

    static MapRules Create(Type type, int map)
    {
        var rules = (MapRules)Activator.CreateInstance(type, nonPublic: true)!;
        rules.Map = map;
        return rules;
    }

    /// <summary>The rules for a data map. Maps without a class of their own get the usual rules.</summary>
    public static MapRules GetRules(int dataMapId) => rulesByMap.GetValueOrDefault(dataMapId) ?? new MapRules { Map = dataMapId };
    public static MapRules Current => GetRules(Dungeons.GetDataMapIdByMapId(Hero.MapID) is not 0 and var dataMap ? dataMap : Hero.MapID);

    public int Map { get; private set; }

    protected static DungeonModel Dungeons => DungeonModel.Instance;
    protected static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    protected DungeonScreenConfig Screen => DungeonScreenConfig.GetOrDefault(Map);

    /// <summary>Called when the map is loaded and the hero can move.</summary>
    public virtual void OnEntered()
    {
        Open("DungeonFightWin");
        OpenCountdowns();
    }

    protected void OpenCountdowns() => Open(["DungeonBeginCoolDownWin", .. Screen.ArrivalWindows]);

    /// <summary>Called when the server has sent the dungeon's state. <see cref="DungeonModel.mission"/> is already updated.</summary>
    public virtual void OnMissionUpdate(string text) => OpenGoalWindows();

    protected internal void OpenGoalWindows()
    {
        if (Screen.HasOwnGoalWindows || Dungeons.GetDungeonHintId(Map, Dungeons.mission.lineID) != 0) Open(Screen.AllGoalWindows);
    }

    /// <summary>Called when the dungeon has ended with a victory or a defeat.</summary>
    public virtual void OnEnded(DungeonResult result)
    {
        // A lost run has no grade.
        if (!HasWon(result)) WindowCenter.Instance.Close<DungeonGradeWin>();
        Open(Screen.GetResultWindows(HasWon(result)));
    }

    protected virtual bool HasWon(DungeonResult result) => result.isPass == 1;

    /// <summary>The question before the hero leaves; empty if he loses nothing by leaving.</summary>
    public virtual string LeaveQuestion => DungeonOpenTimeConfig.Get(Map)?.ExitDescription is { Length: > 0 } key ? Language.Get(key) : "";

    /// <summary>Asks the question and then leaves. Without a question it leaves at once.</summary>
    internal static void AskToLeave(string question, Action leave)
    {
        if (string.IsNullOrEmpty(question)) leave();
        else ConfirmCancel.AskToLeave(question, leave);
    }

    /// <summary>
    /// Takes the hero out. His trip ends, so that it doesn't lead him back in. If he leaves before the end, quests wait until he is idle.
    /// </summary>
    public void Leave()
    {
        MapTransferUtility.Instance.Clear();
        if (Dungeons.dungeonFightStage != DungeonFightStage.ExitPrepare) HeroControl.Instance.PauseQuests(isLeaving: true);
        RequestExit();
    }

    /// <summary>
    /// Leaves in the way that fits the dungeon: from the cross-server, from a dungeon that the client simulates, or from a normal one.
    /// </summary>
    protected virtual void RequestExit()
    {
        if (Screen.IsCrossServer != 0) CrossServerBossModel.Instance.RequestExit();
        else if (ClientDungeonStageUtility.isClientDungeon) ClientDungeonStageUtility.ExitNormalClientDungeon();
        else Dungeons.ExitCurrentDungeon();
    }

    /// <summary>True if the hero stays after the countdown until the player has decided.</summary>
    public virtual bool WaitsForPlayer => false;

    /// <summary>Called when the countdown for leaving has ended, and nothing waits for the player.</summary>
    public virtual void OnLeaveTimeOver() => Leave();

    protected static void Open(params string[] windows)
    {
        foreach (var window in windows) if (!WindowCenter.Instance.IsOpen(window)) WindowCenter.Instance.Open(window);
    }
}
