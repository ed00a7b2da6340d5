/// <summary>Looks up names in tables: "&lt;Word info=npc id=5/&gt;" becomes the name of NPC 5.</summary>
[RichEvent(RichTextEventEnum.TABLE)]
sealed class TableTag : TRichTextEvent
{
    /// <summary>Value of "info" → table, column with the text, and column with the quality that sets the text's colour.</summary>
    internal static readonly Dictionary<string, (string Table, string Column, string? Quality)> TablesByInfo = new()
    {
        ["success"] = ("Success", "Describe", null),
        ["pet"] = ("PetInfo", "Name", "Quality"),
        ["mount"] = ("Horse", "Name", "Quality"),
        ["alchemy"] = ("Alchemy", "AlchemName", null),
        ["treasureprivilege"] = ("TreasurePrivilege", "Name", null),
        ["skytowerfloor"] = ("SkyTower", "floorName", null),
        ["skill"] = ("Skill", "SkillName", null),
        ["treasure"] = ("Treasure", "Name", null),
        ["property"] = ("PlayerProperty", "Name", null),
        ["runetower"] = ("RuneTower", "TowerName", null),
        ["fairyquestion"] = ("QuestionBank", "question", null),
        ["osredenvelope"] = ("OSRedAchieve", "typeName", null),
        ["buffdesc"] = ("Skill", "BuffDescription", null),
    };

    public override string GetDisplay(IReadOnlyDictionary<string, string> values)
    {
        if (values.GetValueOrDefault("info") is not { } info) return "";
        if (info == "godweapon") return GodWeaponConfig.GetConfig(Numbers.ReadOr<int>(values.GetValueOrDefault("type")), 1)?.Name ?? "";
        if (!Numbers.TryRead(values.GetValueOrDefault("id"), out int id)) return "";
        if (TablesByInfo.TryGetValue(info, out var source))
        {
            var text = GetCell(source.Table, id, source.Column) as string ?? "";
            return source.Quality is { } column && GetCell(source.Table, id, column) is int quality ? AddQualityColour(text, quality, values) : text;
        }
        return info switch
        {
            "richtextmsgreplace" => RichTextMsgReplaceConfig.GetRichReplace(values.GetValueOrDefault("name", ""), id),
            "coloritem" when ItemConfig.Get(id) is { } item =>
            GetQualityName(item.ItemColor) + AddQualityColour(item.ItemName, item.ItemColor, values),
            "item" => GetItemText(id, values),
            "money" => GetItemText(GeneralDefine.moneyDisplayIds.GetValueOrDefault(id), values),
            "equipsuitname" => EquipSuitConfig.GetEquipSuitName(id),
            "realm" => UIHelper.GetRealmColorByLv(id, UIHelper.GetNumberedRealm(id), RichTextMgr.Bright),
            "crossserverarena" => UIHelper.AppendDanLVNameColor(id, RichTextMgr.Bright),
            // All texts with this word name the NPC inside a sentence.
            "npc" => UIHelper.GetNameInSentence(GetCell("NPC", id, "charName") as string),
            "map" => Numbers.TryRead(values.GetValueOrDefault("lineid"), out int line) && MapResourcesConfig.GetConfig(id, line) is { } row
                ? row.Name : MapConfig.Get(id)?.Name ?? "",
            "runetowerfloor" => RuneTowerConfig.GetFloorTitle(id),
            "towernewrune" => GetCell("Item", GetCell("RuneTower", id + 1, "ProductRune") as int? ?? 0, "ItemName") as string ?? "",
            _ => "",
        };
    }

    /// <summary>Returns null if the table doesn't exist yet.</summary>
    static object? GetCell(string table, int id, string column) => TableClass.Find(table)?.Cell(id.ToString(), column);

    static string AddQualityColour(string text, int quality, IReadOnlyDictionary<string, string> values) =>
        Numbers.TryRead(values.GetValueOrDefault("col"), out int col) && col == 0 ? text : UIHelper.AppendColor(quality, text, RichTextMgr.Bright);

    static string GetQualityName(int quality) => quality switch
    {
        2 => Language.Get("EquipSuitBlue"),
        3 => Language.Get("EquipSuitPurple"),
        4 => Language.Get("EquipSuitOrange"),
        5 => Language.Get("EquipSuitRed"),
        _ => Language.Get("EquipSuitWhite"),
    };

    static string GetItemText(int id, IReadOnlyDictionary<string, string> values)
    {
        if (ItemConfig.Get(id) is not { } item)
        {
            DebugEx.LogErrorFormat("物品表里没有ID{0}对应的物品", id);
            return "";
        }
        var name = values.ContainsKey("chatsend") ? $"[{item.ItemName}]" : item.ItemName;
        if (Numbers.ReadOr<int>(values.GetValueOrDefault("count")) is > 0 and var count) name += "x" + count;
        // The suit's name is in front, in a tag of its own, because it isn't part of the clickable link.
        var suit = !values.ContainsKey("chatsend") && ItemLogicUtility.Instance.IsSuitEquip(id)
            ? $"<Suitname={UIHelper.GetEquipSuitName(id, RichTextMgr.Bright)}/>|" : "";
        return suit + AddQualityColour(name, GetQuality(item, values), values);
    }

    static int GetQuality(ItemConfig item, IReadOnlyDictionary<string, string> values)
    {
        if (!ItemLogicUtility.Instance.IsWing(item.ID)) return item.ItemColor;
        var userData = values.TryGetValue("itemplus", out var text)
            ? (string?)(RecordReading.TryParse(text) as Newtonsoft.Json.Linq.JObject)?["UserData"] : values.GetValueOrDefault("userdata");
        return string.IsNullOrEmpty(userData) ? item.ItemColor : ItemLogicUtility.Instance.GetItemQuality(item.ID, ConfigParse.Analysis(userData));
    }
}
