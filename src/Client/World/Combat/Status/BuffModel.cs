using Vexal.UI;

/// <summary>The hero's blessings as windows list them: those of the server, and three that follow from what he is and when he plays.</summary>
public partial class BuffModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public class ObjBuff
    {
        /// <summary><see cref="ClearType"/>: the kind by which the server ends several at once. <see cref="LastTime"/>: seconds from
        /// <see cref="_dattTime"/> on.</summary>
        public int ClearType, ObjID, BuffType, SkillID, LastTime, Layer, SkillTypeID;
        public DateTime _dattTime;
        public string ImagKey, BuffName, BuffConent;
    }

    /// <summary>Gives more experience; one of a series takes the place of another.</summary>
    internal const int MoreExperience = 9;

    public readonly Dictionary<int, ObjBuff> _BuffDic = [];
    /// <summary>Whom the hero may attack, as an <see cref="E_AttackMode"/>.</summary>
    public int PkType { get; set; }

    public static event Action? Even_ObjAddBuf, Even_ObjDelBuff;
    /// <summary>Something came or went on that object, be it the hero or not.</summary>
    public static event Action<int>? BuffUpdateEvent;

    public override void Init()
    {
        base.Init();
        Data.OnSwitchAttackMode += OnSwitchAttackMode;
        ListenToOwn(true);
    }

    public override void UnInit()
    {
        Data.OnSwitchAttackMode -= OnSwitchAttackMode;
        ListenToOwn(false);
        base.UnInit();
    }

    void OnSwitchAttackMode(E_AttackMode mode) => PkType = (int)mode;

    public void OnBeforePlayerDataInitialize()
    {
        _BuffDic.Clear();
        PkType = 0;
    }

    static PlayerDatas Data => PlayerDatas.Instance;
    static bool IsHero(int playerId) => playerId == (int)Data.PlayerId;

    /// <summary>Windows show blessings of that kind of skill.</summary>
    public bool TypeJudgment(int buffType)
    {
        shown ??= [.. (FuncConfigConfig.Get("BuffType")?.Numerical1 ?? "").Split('|').Select(static kind => Numbers.TryRead(kind, out int number) ? number : 0)];
        return Array.IndexOf(shown, buffType) >= 0;
    }

    int[]? shown;

    public void ObjAddBuff(H0605_tagObjAddBuff info)
    {
        if (IsHero((int)info.ObjID) && SkillConfig.Get(info.SkillID) is { BuffDisplay: 0 } row && TypeJudgment(row.SkillType))
        {
            var entry = Keep(row, (int)(info.LastTime / 1000), row.BuffDescription);
            (entry.ClearType, entry.ObjID, entry.Layer) = (info.BuffType, (int)info.ObjID, info.Layer);
            Signals.RaiseEach(Even_ObjAddBuf);
        }
        Signals.RaiseEach(BuffUpdateEvent, (int)info.ObjID);
    }

    ObjBuff Keep(SkillConfig row, int seconds, string words)
    {
        if (!_BuffDic.TryGetValue(row.SkillID, out var entry)) _BuffDic[row.SkillID] = entry = new() { SkillID = row.SkillID };
        (entry.BuffType, entry.SkillTypeID, entry.ImagKey) = (row.SkillType, row.SkillTypeID, row.IconName);
        (entry.BuffName, entry.BuffConent) = (row.SkillName, words);
        (entry.LastTime, entry._dattTime) = (seconds, Clocks.Device);
        return entry;
    }

    public void ObjDelBuff(int playerId, int key)
    {
        Signals.RaiseEach(BuffUpdateEvent, playerId);
        if (IsHero(playerId)) Drop(key);
    }

    void Drop(int key) { if (_BuffDic.Remove(key)) Signals.RaiseEach(Even_ObjDelBuff); }

    /// <summary>All that the server counts as one kind end. What belongs to a process ends with that.</summary>
    public void ClearBuff(int BuffType, int playerId)
    {
        if (!IsHero(playerId) || BuffType == (int)E_BuffType.bfProcessBuff) return;
        foreach (int key in _BuffDic.Values.Where(one => one.ClearType == BuffType).Select(static one => one.SkillID).ToArray()) _BuffDic.Remove(key);
        Signals.RaiseEach(Even_ObjDelBuff);
    }

    static SkillConfig? BlessingOf(int itemId) => ItemConfig.Get(itemId) is { AddSkill1: > 0 } item ? SkillConfig.Get(item.AddSkill1) : null;

    /// <summary>The thing would take the place of a blessing that gives more experience.</summary>
    [Spare] public bool BuffCover(int itemId) => BlessingOf(itemId) is { SkillType: MoreExperience } row && !_BuffDic.ContainsKey(row.SkillID)
        && _BuffDic.Values.Any(one => one.BuffType == MoreExperience && one.SkillTypeID == row.SkillTypeID);

    /// <summary>The hero has a stronger blessing of the same kind than the thing would give.</summary>
    public bool BastBuff(int Item)
    {
        if (BlessingOf(Item) is not { } row || !Numbers.TryRead(FuncConfigConfig.Get("IntroductionItem")?.Numerical2, out int series) || row.SkillTypeID != series)
            return false;
        int highest = 0;
        foreach (int key in _BuffDic.Keys) if (SkillConfig.Get(key) is { } held && held.SkillTypeID == series) highest = Math.Max(highest, held.SkillLV);
        return row.SkillLV < highest;
    }
}
