using System.Reflection;
using Vexal.UI;

/// <summary>On a class of rules: the maps whose rules they are.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AtAttribute(params int[] maps) : Attribute
{
    public int[] Maps => maps;
}

/// <summary>
/// What happens around the hero in a place that one enters to fight. The table DungeonScreen says most of it; a place with habits of its own
/// has a class beside its feature, which is found by itself:
/// <code>
/// [At(MapIds.RealmFight)]
/// sealed class InnerRoomPlace : PlaceRules
/// {
///     public override void Ended(DungeonResult result) { base.Ended(result); ... }
/// }
/// </code>
/// </summary>
public class PlaceRules
{
    static readonly Dictionary<int, PlaceRules> own = new(
        from type in ClassNames.Below(typeof(PlaceRules))
        from map in type.GetCustomAttribute<AtAttribute>()?.Maps ?? []
        select KeyValuePair.Create(map, Make(type, map)));

    static PlaceRules Make(Type type, int map)
    {
        var place = (PlaceRules)Activator.CreateInstance(type, nonPublic: true)!;
        place.Map = map;
        return place;
    }

    /// <summary>The rules of the map that gives its name to a place.</summary>
    public static PlaceRules Of(int dataMapId) => own.GetValueOrDefault(dataMapId) ?? new PlaceRules { Map = dataMapId };
    public static PlaceRules Here => Of(Dungeons.GetDataMapIdByMapId(Hero.MapID) is not 0 and var rules ? rules : Hero.MapID);

    public int Map { get; private set; }

    protected static DungeonModel Dungeons => DungeonModel.Instance;
    protected static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    protected DungeonScreenConfig Screen => DungeonScreenConfig.Of(Map);

    /// <summary>The map is there, and the hero may go.</summary>
    public virtual void Entered()
    {
        Open("DungeonFightWin");
        ShowClocks();
    }

    protected void ShowClocks() => Open(["DungeonBeginCoolDownWin", .. Screen.OnArrival]);

    /// <summary>The server has told how it stands; the model has read the text already.</summary>
    public virtual void Told(string text) => ShowAims();

    protected internal void ShowAims()
    {
        if (Screen.HasOwnAims || Dungeons.GetDungeonHintId(Map, Dungeons.mission.lineID) != 0) Open(Screen.AllAims);
    }

    /// <summary>It is over, one way or the other.</summary>
    public virtual void Ended(DungeonResult result) => Open(Screen.AfterEnd(HasWon(result)));

    protected virtual bool HasWon(DungeonResult result) => result.isPass == 1;

    /// <summary>What he is asked before he leaves. Where nothing is lost nobody asks.</summary>
    public virtual string LeaveQuestion => DungeonOpenTimeConfig.Get(Map)?.ExitDescription is { Length: > 0 } key ? Language.Get(key) : "";

    /// <summary>Leaves at once when there is no question, because nothing is lost.</summary>
    internal static void AskToLeave(string question, Action leave)
    {
        if (string.IsNullOrEmpty(question)) leave();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, isYes => { if (isYes) leave(); });
    }

    /// <summary>Some places are played by the client or by the server, whoever has them.</summary>
    public virtual void Leave()
    {
        if (Screen.Across != 0) CrossServerBossModel.Instance.RequestExit();
        else if (ClientDungeonStageUtility.isClientDungeon) ClientDungeonStageUtility.ExitNormalClientDungeon();
        else Dungeons.ExitCurrentDungeon();
    }

    /// <summary>The countdown to the way out has come to its end.</summary>
    public virtual void TimeIsOver() => Leave();

    protected static void Open(params string[] windows)
    {
        foreach (var window in windows) if (!WindowCenter.Instance.IsOpen(window)) WindowCenter.Instance.Open(window);
    }
}
