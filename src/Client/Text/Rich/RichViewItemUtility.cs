using Vexal.UI;
using Plus = ItemTipUtility.CustomItemPlus;

/// <summary>Shows an item that a player has linked in the chat, with its stars, gems and suits.</summary>
public static class RichViewItemUtility
{
    const int EquipPlaceCount = 8, LegendIdsKey = 17, LegendValuesKey = 19, Skills = 37;

    /// <summary>Item data from the link, kept until the server sends the rest.</summary>
    static readonly Dictionary<string, string> s_CacheUserData = [];

    public static void SendViewNotifyItem(string guid, string userdata)
    {
        s_CacheUserData[guid] = userdata;
        GameNetSystem.Instance.SendInfo(new CA905_tagCGQueryNotifyEquipDetailInfo { ItemGUID = guid });
    }

    public static void ReceivePackage(HA905_tagGCNotifyEquipDetailInfo details)
    {
        s_CacheUserData.Remove(UIHelper.ServerStringTrim(details.ItemGUID), out var userData);
        DisplayItem((int)details.ItemID, new()
        {
            ItemID = (int)details.ItemID, count = 1, Equipped = 1, Star = details.Star, PlusLV = details.PlusLV, EvolveLV = details.EvolveLV,
            UserData = userData,
            Stone = [.. PadWithZeros(details.StoneIDList?.Select(static id => (int)id), 4)],
            Wash = new() { LV = details.WashLV, Value = [.. PadWithZeros(details.WashValueList?.Select(static value => (int)value), 3)] },
            Equips = details.ClassEquipList is { Length: > 0 } equipment
            ? Array.ConvertAll(equipment, static one => new[] { (int)one.ItemID, one.Star }) : null,
        });
    }

    static IEnumerable<int> PadWithZeros(IEnumerable<int>? values, int count) => (values ?? []).Concat(Enumerable.Repeat(0, count)).Take(count);

    public static void DisplayItem(int itemId, Plus details)
    {
        if (details.Preview == 1 || !ItemLogicUtility.Instance.IsRealmEquip(itemId)) ItemTipUtility.Show(itemId);
        else ItemTipUtility.ShowCustomEquip(CreateItemInfo(ItemConfig.Get(itemId)!, details));
    }

    internal static ItemTipUtility.CustomEquipInfo CreateItemInfo(ItemConfig item, Plus details)
    {
        var userData = ConfigParse.Analysis(details.UserData);
        var info = new ItemTipUtility.CustomEquipInfo
        {
            job = item.JobLimit, itemId = item.ID, isEquiped = details.Equipped == 1, strengthenLevel = details.PlusLV, starLevel = details.Star,
            score = ItemLogicUtility.Instance.GetEquipScore(item.ID, userData, true),
            equipSkillList = userData?.GetValueOrDefault(Skills) ?? [],
            trainProperties = GetTrainedProperties(item, details.Wash),
        };
        if (userData?.GetValueOrDefault(LegendIdsKey) is { } ids && userData.GetValueOrDefault(LegendValuesKey) is { } values)
            info.legendProperties = [.. ids.Zip(values, static (id, value) => new Int2(id, value))];
        SetGems(info, details);
        SetSuits(info, details);
        return info;
    }

    static List<Int2>? GetTrainedProperties(ItemConfig item, ItemTipUtility.CustomEquipWash? wash)
    {
        if (wash?.Value is not { } values
            || EquipWashConfig.Get(EquipTrainModel.Instance.GetTrainType(item.EquipPlace), 1) is not { config: var row }) return null;
        return [.. values.Select((value, at) => new Int2(at switch { 0 => row.attType1, 1 => row.attType2, _ => row.attType3 }, value))];
    }

    static void SetGems(ItemTipUtility.CustomEquipInfo info, Plus details)
    {
        for (int hole = 0; hole < details.Stone?.Length; hole++) info.gems[hole] = details.Stone[hole];
        for (int hole = 0; hole < 3; hole++) info.gemHoleActiveStates[hole] = EquipGemModel.Instance.IsGemHoleOpen(hole, details.Star);
        // The fourth gem slot must be bought. Whether it was can only be seen from the gem in it.
        if (details.Stone is [_, _, _, var last, ..]) info.gemHoleActiveStates[3] = last != 0;
    }

    /// <summary>Takes the suits from the link, or calculates them from the owner's equipment.</summary>
    static void SetSuits(ItemTipUtility.CustomEquipInfo info, Plus details)
    {
        for (int place = 1; place <= EquipPlaceCount; place++)
            info.placeStars[place] = details.placeStars is { } starsByPlace && place <= starsByPlace.Length
            ? starsByPlace[place - 1] : -1;
        int two = -1, five = -1, eight = -1;
        if (details is { suitPlaces: { } places, suitLevels: [var first, var second, var third, ..] }) (info.suitPlaces, two, five, eight) =
            ([.. places], first, second, third);
        else if (details.Equips is { } equipment)
        {
            var stars = new List<int>();
            foreach (var one in equipment)
            {
                if (one is not [var id, var star, ..] || ItemConfig.Get(id) is not { EquipPlace: <= EquipPlaceCount } item) continue;
                stars.Add(star);
                info.placeStars[item.EquipPlace] = star;
                if (item.SuiteiD > 0) info.suitPlaces.Add(item.EquipPlace);
            }
            stars.Sort(static (one, other) => other.CompareTo(one));
            int GetSuitLevel(int pieces) => info.suitPlaces.Count >= pieces && stars.Count >= pieces ? stars[pieces - 1] : -1;
            two = GetSuitLevel(2);
            five = GetSuitLevel(5);
            eight = GetSuitLevel(8);
        }
        (info.suitLevels[EquipSuitType.TwoSuit], info.suitLevels[EquipSuitType.FiveSuit], info.suitLevels[EquipSuitType.EightSuit]) =
            (two, five, eight);
    }
}

public class HA905_tagGCNotifyEquipDetailInfo : GameNetPackBasic
{
    [Chars(40)] public string ItemGUID;
    [DWORD] public uint ItemID;
    [BYTE] public byte Star;
    [WORD] public ushort PlusLV;
    [BYTE] public byte EvolveLV, WashLV, WashValueCount;
    [WORD(nameof(WashValueCount))] public ushort[] WashValueList;
    [BYTE] public byte StoneIDCount;
    [DWORD(nameof(StoneIDCount))] public uint[] StoneIDList;
    [BYTE] public byte ClassEquipCount;
    /// <summary>The equipment that the item's owner wears.</summary>
    [Many(nameof(ClassEquipCount))] public tagGCNotifyEquipInfo[] ClassEquipList;

    public class tagGCNotifyEquipInfo
    {
        [DWORD] public uint ItemID;
        [BYTE] public byte Star;
    }
}

public class DTCA905_tagGCNotifyEquipDetailInfo : DtcBasic<HA905_tagGCNotifyEquipDetailInfo>
{
    public override void Done(HA905_tagGCNotifyEquipDetailInfo details) => RichViewItemUtility.ReceivePackage(details);
}

/// <summary>A link to an item. It contains either the item's full data, or its id on the server, or only its type.</summary>
[RichEvent(RichTextEventEnum.SHOWITEM)]
sealed class ItemLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Number("showitem") is not { } id || !ItemConfig.Has(id)) return false;
        var userData = href.Text("userdata");
        if (href.Text("itemplus") is { Length: > 0 } text) RichViewItemUtility.DisplayItem(id, Read(text));
        else if (href.Text("guid") is { Length: > 0 } guid) RichViewItemUtility.SendViewNotifyItem(guid, userData ?? "");
        else RichViewItemUtility.DisplayItem(id, new() { Preview = 1, UserData = userData });
        return false;
    }

    /// <summary>Parses the item data. The link was written by another player, so invalid data only shows the item's type.</summary>
    static Plus Read(string json)
    {
        if (RecordReading.TryParse(json) is not Newtonsoft.Json.Linq.JObject text || RecordReading.ReadLenient<Plus>(text) is not { } details)
            return new() { Preview = 1 };
        details.Preview = 0;
        return details;
    }
}

/// <summary>Shows where an item can be obtained.</summary>
[RichEvent(RichTextEventEnum.GetWay)]
sealed class GetWayLink : TRichTextEvent
{
    public override bool Execute(HrefInfo href)
    {
        if (href.Text("getway") is not null) ItemTipUtility.Show(href.Number("getway") ?? 0);
        return false;
    }
}
