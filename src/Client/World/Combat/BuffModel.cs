/// <summary>The hero's blessings as windows list them.</summary>
public partial class BuffModel : Vexal.UI.Model, Vexal.UI.IBeforePlayerDataInitialize
{
    /// <summary>What ends by its process and not by its kind.</summary>
    const int Process = 9;

    public class ObjBuff
    {
        /// <summary><see cref="ClearType"/>: the kind by which the server ends several at once. <see cref="LastTime"/>: seconds from
        /// <see cref="_dattTime"/> on.</summary>
        public int ClearType, ObjID, BuffType, SkillID, LastTime, Layer, SkillTypeID;
        public DateTime _dattTime;
        public string ImagKey, BuffName, BuffConent;
    }

    public readonly Dictionary<int, ObjBuff> _BuffDic = [];
    /// <summary>Whom the hero was last told to attack.</summary>
    public int PkType { get; set; }

    public static event Action? Even_ObjAddBuf, Even_ObjDelBuff;
    /// <summary>Something came or went on that object, be it the hero or not.</summary>
    public static event Action<int>? BuffUpdateEvent;

    public void OnBeforePlayerDataInitialize() { _BuffDic.Clear(); PkType = 0; }

    static bool IsHero(int playerId) => playerId == (int)PlayerDatas.Instance.PlayerId;

    public void ObjAddBuff(H0605_tagObjAddBuff add)
    {
        if (IsHero((int)add.ObjID) && SkillConfig.Get(add.SkillID) is { BuffDisplay: 0 } row)
        {
            _BuffDic[add.SkillID] = new()
            {
                ClearType = add.BuffType, ObjID = (int)add.ObjID, BuffType = row.SkillType, SkillID = add.SkillID,
                LastTime = (int)(add.LastTime / 1000), Layer = add.Layer,
                SkillTypeID = row.SkillTypeID, _dattTime = Clocks.Device, ImagKey = row.IconName, BuffName = row.SkillName,
                BuffConent = row.BuffDescription,
            };
            Signals.RaiseEach(Even_ObjAddBuf);
        }
        Signals.RaiseEach(BuffUpdateEvent, (int)add.ObjID);
    }

    public void ObjDelBuff(int playerId, int key)
    {
        if (IsHero(playerId) && _BuffDic.Remove(key)) Signals.RaiseEach(Even_ObjDelBuff);
        Signals.RaiseEach(BuffUpdateEvent, playerId);
    }

    public void ClearBuff(int BuffType, int playerId)
    {
        if (!IsHero(playerId) || BuffType == Process) return;
        foreach (var one in _BuffDic.Values.Where(one => one.ClearType == BuffType).ToArray()) _BuffDic.Remove(one.SkillID);
        Signals.RaiseEach(Even_ObjDelBuff);
    }
}
