using System.Text;
using Newtonsoft.Json;
using Vexal.UI;

// Items in messages: the player types "[Name]", and others see a link to that item.
public partial class ChatCtrl
{
    const string ItemTag = "#item#";
    const int SuitSlotCount = 8, GemSlotCount = 4;

    /// <summary>Items picked for the message that is being typed, in the order of their names in the text.</summary>
    public readonly List<ItemModel> itemPlaceList = [];

    public static bool IsItemChat(string text) => HrefAnalysis.EquipDetailRegex.IsMatch(text);

    /// <summary>Turns the items of a message into links. Returns true if the message must not be shown on the main interface.</summary>
    internal bool FitterChat(ChatData line)
    {
        if (IsItemChat(line.content))
            line.richText = HrefAnalysis.EquipDetailRegex.Replace(line.content,
                static mark => CreateLink(mark.Value, mark.Groups[1].Value.Split('|')));
        return line.type == ChatInfoType.Friend || line.content == "" || !chatOpenDics.GetValueOrDefault(line.type);
    }

    static string CreateLink(string tag, string[] fields)
    {
        if (fields.Length < 2) return tag;
        if (ItemConfig.Get(Numbers.ReadOr<int>(fields[0])) is not { } item) return "";
        try
        {
            var itemJson = JsonConvert.SerializeObject(ParseItem(fields), Formatting.None,
                new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore }).Replace(" ", "");
            return UIHelper.AppendColor(item.ItemColor,
                $"<a><Word info=item id={item.ID} itemplus={itemJson} chatsend=1/>|showitem={item.ID} itemplus={itemJson}</a>");
        }
        catch (FormatException wrong)
        {
            DebugEx.LogError(wrong.Message);
            return item.ItemName;
        }
    }

    /// <summary>An item has 4 fields. An equipped one has 34, with its gems, upgrades and suits.</summary>
    static ItemTipUtility.CustomItemPlus ParseItem(string[] fields)
    {
        int Number(int at) => at < fields.Length ? Numbers.Read<int>(fields[at]) : 0;
        int[] GetNumbers(int from, int count) => [.. Enumerable.Range(from, count).Select(Number)];
        var item = new ItemTipUtility.CustomItemPlus
        {
            ItemID = Number(0), count = Number(1), Equipped = Number(2), UserData = fields.ElementAtOrDefault(3) ?? "",
            Stone = fields.Length >= 8 ? GetNumbers(4, GemSlotCount) : null, PlusLV = Number(8), Star = Number(9), EvolveLV = Number(10),
            Wash = new() { LV = fields.Length >= 15 ? Number(11) : 0, Value = fields.Length >= 15 ? GetNumbers(12, 3) : null },
        };
        if (fields.Length < 16) return item;
        (item.suitPlaces, item.suitLevels, item.placeStars) =
            ([.. GetNumbers(15, SuitSlotCount).Where(static place => place != 0)], GetNumbers(23, 3),
            GetNumbers(26, SuitSlotCount));
        return item;
    }

    /// <summary>Replaces the names in brackets by the picked items.</summary>
    /// <param name="recent">Stores the items for the list of recent messages.</param>
    string CheckHasItem(string text, ChatCenter.RecentlyChat? recent)
    {
        int at = 0;
        return HrefAnalysis.EquipRegex.Replace(text, brackets =>
        {
            // Other words in brackets stay as the player has typed them.
            var name = brackets.Groups[1].Value;
            if (Center.recentlyChat is { } resentMessage)
                return at < resentMessage.itemIndexs.Count && resentMessage.itemNames[resentMessage.itemIndexs[at]] == name
                    ? $" {resentMessage.itemInfos[resentMessage.itemIndexs[at++]]} " : brackets.Value;
            if (at >= itemPlaceList.Count || itemPlaceList[at] is not { config: { } row } item || row.ItemName != name) return brackets.Value;
            at++;
            var link = ItemTag + string.Join('|', GetItemFields(item, row)) + ItemTag;
            recent?.Add(row.ItemName, link);
            return link;
        });
    }

    static IEnumerable<object> GetItemFields(ItemModel item, ItemConfig row)
    {
        bool isEquipped = item.packType == PackType.Equip;
        object[] basicFields = [item.itemId, item.count, isEquipped ? 1 : 0, item.itemInfo.userData.Replace(" ", "")];
        return isEquipped ? basicFields.Concat(GetEquippedFields(item, new(row.LV, row.EquipPlace))) : basicFields;
    }

    static IEnumerable<object> GetEquippedFields(ItemModel item, Int2 place)
    {
        static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();
        var gems = GetModel<EquipGemModel>().TryGetEquipGems(item.gridIndex, out var set) ? set : [];
        var (growth, stars, training, equips) =
            (GetModel<EquipStrengthModel>(), GetModel<EquipStarModel>(), GetModel<EquipTrainModel>(), GetModel<EquipModel>());
        for (int hole = 0; hole < GemSlotCount; hole++) yield return gems?.ElementAtOrDefault(hole) ?? 0;
        yield return growth.GetStrengthLevel(place.x, place.y);
        yield return stars.GetEquipStarLevel(place);
        yield return growth.GetStrengthEvolveLevel(place.x, place.y);
        yield return training.GetTrainLevel(place);
        var trained = training.GetTrainedProperties(place);
        yield return trained.x;
        yield return trained.y;
        yield return trained.z;
        ItemConfig? GetEquippedItem(Int2 at) => GetModel<PackModel>().GetItemByGuid(equips.GetEquip(at))?.config;
        var suitPieces = Enumerable.Range(1, SuitSlotCount).Select(at => new Int2(place.x, at)).Select(at => (At: at, Item: GetEquippedItem(at)))
            .ToArray();
        foreach (var (at, other) in suitPieces) yield return other is { SuiteiD: >= 1 } ? at.y : 0;
        foreach (int pieces in (int[])[2, 5, 8]) yield return equips.GetSuitLevel(place.x, (EquipSuitType)pieces);
        foreach (var (at, other) in suitPieces)
            yield return other is not null && ItemLogicUtility.Instance.IsSuitEquip(other.ID) ? stars.GetStarLevel(at) : -1;
    }
}
