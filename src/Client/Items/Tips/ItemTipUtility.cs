/// <summary>Shows what a thing is and can do.</summary>
public static partial class ItemTipUtility
{
    /// <summary>A piece as players send it into the chat, in JSON.</summary>
    public class CustomItemPlus
    {
        public int ItemID, count;
        /// <summary>1 = its owner wears it.</summary>
        public int Equipped;
        /// <summary>1 = only its kind matters, not this very piece.</summary>
        public int Preview;
        public int Star, PlusLV, EvolveLV;
        public string? UserData;
        public int[]? Stone;
        public CustomEquipWash? Wash;
        /// <summary>What the owner wears: item and star.</summary>
        public int[][]? Equips;
        public int[]? suitPlaces, suitLevels, placeStars;
    }

    public class CustomEquipWash
    {
        public int LV;
        public int[]? Value;
    }

    /// <summary>Everything about a piece that is not the hero's own.</summary>
    public class CustomEquipInfo
    {
        public int job, itemId, score;
        public bool isEquiped;
        public List<Int2>? legendProperties;
        public List<int> suitPlaces = [];
        public Dictionary<int, int> placeStars = [];
        public Dictionary<EquipSuitType, int> suitLevels = [];
        public int strengthenLevel, starLevel, evolveLevel;
        public List<Int2>? trainProperties;
        public Dictionary<int, bool> gemHoleActiveStates = [];
        public Dictionary<int, int> gems = [];
        public List<int> equipSkillList = [];
    }

    public static void Show(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } item) { DebugEx.LogFormat("查无此物品：{0}", itemId); return; }
        Vexal.UI.ConfirmCancel.ShowPopConfirm(item.ItemName, item.Description);
    }

    public static void ShowCustomEquip(CustomEquipInfo info) => Show(info.itemId);
}
