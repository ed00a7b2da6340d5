using Vexal.UI;

/// <summary>The hero's status effects as windows show them: those of the server, and three that the client adds itself.</summary>
public partial class BuffModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk
{
    public class ObjBuff
    {
        /// <see cref="ClearType"/> is the kind by which the server can end several effects at once. <see cref="LastTime"/> is in seconds, counted
        /// from <see cref="_dattTime"/>, which is a time of <see cref="Clocks.ExactReal"/>.
        public int ClearType, ObjID, BuffType, SkillID, LastTime, Layer, SkillTypeID;
        public double _dattTime;
        public string ImagKey, BuffName, BuffConent;
    }

    /// <summary>Skill type of effects that give more experience. A new one replaces another of the same series.</summary>
    internal const int MoreExperience = 9;

    public readonly Dictionary<int, ObjBuff> _BuffDic = [];
    /// <summary>The hero's attack mode, as a value of <see cref="E_AttackMode"/>.</summary>
    public int PkType { get; set; }

    public static event Action? Even_ObjAddBuf, Even_ObjDelBuff;
    /// <summary>Raised with an object's server id when a status effect starts or ends on it.</summary>
    public static event Action<int>? BuffUpdateEvent;

    public override void Init()
    {
        base.Init();
        Data.OnSwitchAttackMode += OnSwitchAttackMode;
        SetListening(true);
    }

    public override void UnInit()
    {
        Data.OnSwitchAttackMode -= OnSwitchAttackMode;
        SetListening(false);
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

    /// <summary>True if windows show status effects of this skill type.</summary>
    public bool TypeJudgment(int buffType)
    {
        shownTypes ??= [.. (FuncConfigConfig.Get("BuffType")?.Numerical1 ?? "").Split('|')
            .Select(static kind => Numbers.TryRead(kind, out int number) ? number : 0)];
        return Array.IndexOf(shownTypes, buffType) >= 0;
    }

    int[]? shownTypes;

    public void ObjAddBuff(H0605_tagObjAddBuff info)
    {
        if (IsHero((int)info.ObjID) && SkillConfig.Get(info.SkillID) is { BuffDisplay: 0 } row && TypeJudgment(row.SkillType))
        {
            var entry = AddOrUpdate(row, (int)(info.LastTime / 1000), row.BuffDescription);
            (entry.ClearType, entry.ObjID, entry.Layer) = (info.BuffType, (int)info.ObjID, info.Layer);
            Signals.RaiseEach(Even_ObjAddBuf);
        }
        Signals.RaiseEach(BuffUpdateEvent, (int)info.ObjID);
    }

    ObjBuff AddOrUpdate(SkillConfig row, int seconds, string text)
    {
        if (!_BuffDic.TryGetValue(row.SkillID, out var entry)) _BuffDic[row.SkillID] = entry = new() { SkillID = row.SkillID };
        (entry.BuffType, entry.SkillTypeID, entry.ImagKey) = (row.SkillType, row.SkillTypeID, row.IconName);
        (entry.BuffName, entry.BuffConent) = (row.SkillName, text);
        (entry.LastTime, entry._dattTime) = (seconds, Clocks.ExactReal);
        return entry;
    }

    public void ObjDelBuff(int playerId, int key)
    {
        Signals.RaiseEach(BuffUpdateEvent, playerId);
        if (IsHero(playerId)) RemoveBuff(key);
    }

    void RemoveBuff(int key) { if (_BuffDic.Remove(key)) Signals.RaiseEach(Even_ObjDelBuff); }

    /// <summary>Ends all effects of one kind. Effects of the kind bfProcessBuff aren't ended in this way.</summary>
    public void ClearBuff(int BuffType, int playerId)
    {
        if (!IsHero(playerId) || BuffType == (int)E_BuffType.bfProcessBuff) return;
        foreach (int key in _BuffDic.Values.Where(one => one.ClearType == BuffType).Select(static one => one.SkillID).ToArray()) _BuffDic.Remove(key);
        Signals.RaiseEach(Even_ObjDelBuff);
    }

    static SkillConfig? GetItemBuff(int itemId) => ItemConfig.Get(itemId) is { AddSkill1: > 0 } item ? SkillConfig.Get(item.AddSkill1) : null;

    /// <summary>True if this item would replace an active effect that gives more experience.</summary>
    [PublicApi] public bool BuffCover(int itemId) => GetItemBuff(itemId) is { SkillType: MoreExperience } row && !_BuffDic.ContainsKey(row.SkillID)
        && _BuffDic.Values.Any(one => one.BuffType == MoreExperience && one.SkillTypeID == row.SkillTypeID);

    /// <summary>True if the hero already has a stronger effect of the same series than this item gives.</summary>
    public bool BastBuff(int Item)
    {
        if (GetItemBuff(Item) is not { } row || !Numbers.TryRead(FuncConfigConfig.Get("IntroductionItem")?.Numerical2, out int series)
            || row.SkillTypeID != series)
            return false;
        int highest = 0;
        foreach (int key in _BuffDic.Keys) if (SkillConfig.Get(key) is { } activeSkill && activeSkill.SkillTypeID == series)
            highest = Math.Max(highest, activeSkill.SkillLV);
        return row.SkillLV < highest;
    }
}
