// The warehouse.

public class C0C01_tagCPutItemInWarehouse : GameNetPackBasic
{
    [WORD] public ushort ItemIndex, WarehouseIndex, Count;
}

public class C0C02_tagCGetItemInWarehouse : GameNetPackBasic
{
    /// <summary>
    /// The warehouse index comes first here; C0C01 has the two indexes the other way round.
    /// </summary>
    [WORD] public ushort WarehouseIndex, ItemIndex, Count;
}
