using Vexal.UI;

/// <summary>Refines the worn wings with items. The list holds their grid indexes in the item pack.</summary>
[Wrapped(0x03FE)]
public class CA32E_tagCMWingUp : GameNetPackBasic
{
    [BYTE] public byte Count;
    [BYTE(nameof(Count))] public byte[] WingIndexList;
}
