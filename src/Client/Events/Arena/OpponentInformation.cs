/// <summary>The shield of the hero's opponent in a duel.</summary>
public partial class OpponentInformation : Singleton<OpponentInformation>
{
    public uint playerID { get; private set; }
    public uint Shield { get; private set; }

    /// <summary>Arguments: the player's id and his current shield.</summary>
    public event Action<uint, uint>? ShieldUpdate;

    public void GetOpponentInformation0434(H0434_tagAreaPlayerAppearEx record) => SetShield(record.PlayerID, record.ExAttr4);
    public void GetOpponentInformation0418(H0418_tagObjInfoRefresh value)
    {
        if (value.RefreshType == (byte)PlayerDataType.ExAttr4) SetShield(value.ObjID, value.Value);
    }

    void SetShield(uint id, uint shield)
    {
        (playerID, Shield) = (id, shield);
        Signals.RaiseEach(ShieldUpdate, id, shield);
    }
}
