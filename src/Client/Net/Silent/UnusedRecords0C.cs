/// <summary>
/// Records with the commands 0x0C00 to 0x0CFF, about warehouses. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords0C
{
    public class H0C01_tagOpenWarehouse : GameNetPackBasic
    {
        [BYTE] public short WarehouseLV, IsWarehouseLocked;
    }

    public class H0C02_tagWarehousePsw : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H0C03_tagWarehouseMsg : GameNetPackBasic
    {
        [BYTE] public short Msg;
    }

    public class H0C04_tagWarehouseGold : GameNetPackBasic
    {
        [BYTE] public short Gold;
    }

    public class H0C05_tagWarehouseSilver : GameNetPackBasic
    {
        [BYTE] public short Silver;
    }
}
