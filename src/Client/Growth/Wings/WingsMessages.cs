using Vexal.UI;

/// <summary>Refines the worn wings by devouring the items at the listed grid indexes of the item pack.</summary>
[Wrapped(0x03FE)]
public class CA32E_tagCMWingUp : GameNetPackBasic
{
    [BYTE] public byte Count;
    [BYTE(nameof(Count))] public byte[] WingIndexList;
}
