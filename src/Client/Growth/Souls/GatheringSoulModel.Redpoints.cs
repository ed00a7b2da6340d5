namespace Vexal.UI;

// Red points. Only the most useful action has one.
public partial class GatheringSoulModel
{
    public const int GATHERSOUL_REDPOINT_BASE = 10104, GATHERSOUL_REDPOINT_DEEP = 1010400;
    const int ParentRedpointId = 101, Nothing = -1;

    public Redpoint redpoint { get; } = new(ParentRedpointId, GATHERSOUL_REDPOINT_BASE);
    public Redpoint equipRedpoint { get; } = CreateRedpoint(1);
    public Redpoint replaceRedpoint { get; } = CreateRedpoint(2);
    public Redpoint resolveRedpoint { get; } = CreateRedpoint(3);
    public Redpoint levelUpRedpoint { get; } = CreateRedpoint(4);

    bool playerLevelRefresh;

    static Redpoint CreateRedpoint(int number) => new(GATHERSOUL_REDPOINT_BASE, GATHERSOUL_REDPOINT_DEEP + number);

    /// <summary>What the red points refer to: an empty hole, the pack index of a better soul, and the hole whose soul can be upgraded.</summary>
    public int equipRedpointHole { get; private set; }
    public int replaceRedpointIndex { get; private set; }
    public int levelUpRedpointHole { get; private set; } = Nothing;

    /// <summary>Returns whether the red point refers to this hole.</summary>
    public bool HasRedpoint(int hole) => equipRedpoint.state == RedPointState.Simple && equipRedpointHole == hole
        || levelUpRedpoint.state == RedPointState.Simple && levelUpRedpointHole == hole;

    public void UpdateRedpoint()
    {
        // All points are turned off first, so that listeners also notice when a point only moves to another hole.
        foreach (var point in (Redpoint[])[equipRedpoint, replaceRedpoint, resolveRedpoint, levelUpRedpoint]) point.IsOn = false;
        if (FuncOpen.Instance.IsFuncOpen(FuncIds.Souls)) FindRedpointToLight()?.IsOn = true;
    }

    Redpoint? FindRedpointToLight()
    {
        var first = packIndexs is [var packIndex, ..] ? GetPackSoul(packIndex) : null;
        if (first is not null && EmptyHoles.Where(hole => SatisfyEquipSoul(first, hole)).ToArray() is [var empty, ..])
        {
            equipRedpointHole = empty;
            return equipRedpoint;
        }
        if (first is not null && SatisfyReplace(first, out int holeToReplace) && first.Compare(gatherSoulHoleDict[holeToReplace]) > 0)
        {
            replaceRedpointIndex = first.index;
            return replaceRedpoint;
        }
        var surplus = new List<GatherSoulItem?>();
        GetResolveSouls(int.MaxValue, surplus);
        if (surplus.Exists(static soul => soul!.itemType == SoulRules.Essence || soul.itemColor <= MaxPoorQuality)) return resolveRedpoint;
        levelUpRedpointHole = EquippedSouls.Where(soul => SatisfyLevelUp(soul, out _)).MinBy(RequireLevelUpCost)?.index ?? Nothing;
        return levelUpRedpointHole == Nothing ? null : levelUpRedpoint;
    }

    void OnPackChanged(PackType pack)
    {
        if (pack != PackType.GatherSoul) return;
        RefreshGatherSoulPack();
        CheckAutoResolve();
        UpdateRedpoint();
    }

    void OnHeroDataChanged(PlayerDataType type)
    {
        if (type == PlayerDataType.LV) playerLevelRefresh = true;
        else if (type == PlayerDataType.CDBPlayerRefresh_SoulDust) UpdateRedpoint();
    }

    void OnFunctionStateChanged(int function) { if (function == FuncIds.Souls) UpdateRedpoint(); }

    /// <summary>Handles level changes at most once a second, because a hero may gain several levels at once.</summary>
    void OnSecond()
    {
        if (!serverInited || !playerLevelRefresh) return;
        playerLevelRefresh = false;
        RefreshGatherSoulPack();
        UpdateRedpoint();
    }
}
