/// <summary>
/// Data of an actor, apart from its model. Health can be too large for one number of the server, so it is stored as a low part and a number of
/// units of <see cref="FullHp"/>. The client shows hits before the server confirms them, but never less health than the server last reported.
/// </summary>
public partial class GActorInfo
{
    public const uint FullHp = 100000000;

    public class PropValEx
    {
        public ulong val, max;
        public uint valEx, maxValEx;
    }

    /// <summary>True if the server has declared the actor dead. <c>recordServerDie</c> keeps this value during a reconnect.</summary>
    public bool serverDie, recordServerDie;
    public float moveSpeed, atkSpeed = 1, rotateSpeed;
    /// <summary>Server id of the actor, and of its owner if it has one.</summary>
    public uint sid, ownerSID;
    public byte Job;
    public ushort ReincarnationLv, LV;
    public uint realm, titleID, teamID, familyID, horseItemID, ExAttr1;
    public int faction;
    public Vector2 serverBornPos;
    /// <summary>How often each source has applied each status to the actor. The keys are the status, then the source's id.</summary>
    public readonly Dictionary<byte, Dictionary<uint, int>> status4012 = [];
    public readonly PropValEx pveHp = new();
    public ulong SyncServerHp;
    public uint SyncServerHpEx;
    string m_PlayerName = "", m_FamilyName = "";

    public event Action<ulong>? OnHpChange;

    public string PlayerName { get => m_PlayerName; set => m_PlayerName = UIHelper.FormatPlayerText(value); }
    public string familyName { get => m_FamilyName; set => m_FamilyName = UIHelper.FormatPlayerText(value); }

    public ulong Hp { get => pveHp.val; set => pveHp.val = value; }
    public uint HpEx { get => pveHp.valEx; set => pveHp.valEx = value; }
    public ulong MaxHp { get => pveHp.max; set => pveHp.max = value; }
    public uint MaxHpEx { get => pveHp.maxValEx; set => pveHp.maxValEx = value; }
    public ulong RealHp => Hp + (ulong)HpEx * FullHp;
    public ulong RealMaxHp => MaxHp + (ulong)MaxHpEx * FullHp;

    /// <summary>Changes only the parts that are not -1.</summary>
    public void ResetHp(int val, short valEx, int valMax, short valMaxEx)
    {
        if (val != -1) Hp = (uint)val;
        if (valEx != -1) HpEx = (ushort)valEx;
        if (valMax != -1) MaxHp = (uint)valMax;
        if (valMaxEx != -1) MaxHpEx = (ushort)valMaxEx;
        KeepHeroAlive();
        Signals.RaiseEach(OnHpChange, Hp);
    }

    ulong SyncRealHp => SyncServerHp + (ulong)SyncServerHpEx * FullHp;

    /// <summary>Subtracts damage. The result is never below the health that the server last reported.</summary>
    public void ReduceHp(uint value)
    {
        SetHp(Math.Max(RealHp > value ? RealHp - value : 0, SyncRealHp));
        KeepHeroAlive();
        Signals.RaiseEach(OnHpChange, Hp);
    }

    public void IncreaseHp(uint value)
    {
        SetHp(Math.Min(RealHp + value, SyncRealHp));
        Signals.RaiseEach(OnHpChange, Hp);
    }

    /// <summary>Health that fits into the low part is stored there alone.</summary>
    void SetHp(ulong hp) => (Hp, HpEx) = HpEx == 0 && SyncServerHpEx == 0 ? (hp, 0) : (hp % FullHp, (uint)(hp / FullHp));

    /// <summary>The hero's health shows 0 only if the server has reported 0.</summary>
    void KeepHeroAlive()
    {
        if (Hp == 0 && SyncServerHp != 0 && sid == PlayerDatas.Instance.PlayerId) Hp = SyncServerHp;
    }

    /// <param name="sid">Id of the source; 0 for all sources together.</param>
    public int GetStatusCount(byte status, uint sid) => !status4012.TryGetValue(status, out var bySource) ? 0
        : sid == 0 ? bySource.Values.Sum() : bySource.GetValueOrDefault(sid);

    /// <summary>Called when the actor is released.</summary>
    public void Clear()
    {
        OnHpChange = null;
        status4012.Clear();
    }
}
