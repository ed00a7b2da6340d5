/// <summary>
/// Records with the commands 0x1400 to 0x14FF, about players' own shops. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords14
{
    public class H1401_tagStartShop : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public ushort ShopNameLen;
        [Chars(nameof(ShopNameLen))] public string ShopName;
        [BYTE] public short ShopLV;
    }

    public class H1402_tagEndShop : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
    }

    public class H1403_tagPlayerShop : GameNetPackBasic
    {
        [DWORD] public int PlayerID;
        [BYTE] public ushort ShopNameLen;
        [Chars(nameof(ShopNameLen))] public string ShopName;
        [BYTE] public short ShopLV;
        [BYTE] public ushort SellCount;
        [Many(nameof(SellCount))] public tagPlayerShopItem[] SellItemIndex;

        public class tagPlayerShopItem
        {
            [BYTE] public short ItemIndex;
            [DWORD] public int Money, ItemID;
            [WORD] public short ItemCount;
            [BYTE] public short StartLV;
            [DWORD] public int ItemDurg, MaxDurg, RemainHour;
            [BYTE] public ushort MaxStoneCount;
            [DWORD(nameof(MaxStoneCount))] public int[] Stones;
            [BYTE] public short ItemProperty;
            [WORD] public short SoulProperty;
            [DWORD] public int MakerID;
            [BYTE] public ushort MakerNameLen;
            [Chars(nameof(MakerNameLen))] public string MakerName;
            [DWORD] public int UserDataLen;
            [Chars(nameof(UserDataLen))] public string UserData;
            [BYTE] public short IsSuite, FitLV;
            [DWORD] public int Proficiency;
            [BYTE] public short RelMaxAddSkillCnt;
            [DWORD] public int EquipMinAtkValue, EquipMaxAtkValue, BaseHP, BaseMagicDef, EquipDefenseValue, EquipMagicDefValue, EquipMinMagicAtkValue;
            [DWORD] public int EquipMaxMagicAtkValue;
        }
    }

    public class H1404_tagBuyShopItem : GameNetPackBasic
    {
        [DWORD] public int BuyerID;
        [BYTE] public short ItemIndex;
        [WORD] public short BuyCount;
    }

    public class H1405_tagShopItemRefresh : GameNetPackBasic
    {
        [BYTE] public ushort SellCount;
        [Many(nameof(SellCount))] public tagCurShopItem[] SellItemIndex;

        public class tagCurShopItem
        {
            [BYTE] public short ItemIndex;
            [DWORD] public int Money;
        }
    }

    public class H1406_tagWatchShopClose : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class H1407_tagSellerSellShopItem : GameNetPackBasic
    {
        [DWORD] public int BuyerID;
        [BYTE] public short ItemIndex;
        [WORD] public short BuyCount;
    }
}
