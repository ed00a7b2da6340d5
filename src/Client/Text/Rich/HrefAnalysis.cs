using System.Text;
using System.Text.RegularExpressions;

/// <summary>Parses links: the text that is shown, and the events that a click runs.</summary>
public static partial class HrefAnalysis
{

    [GeneratedRegex("<a>(.*?)</a>", RegexOptions.Singleline)] public static partial Regex HrefRegex { get; }
    /// <summary>The name of an item in a chat line, as typed by the player: "[name]".</summary>
    [GeneratedRegex(@"\[([\u4e00-\u9fa5a-zA-Z0-9\|'_\(\)（）\*. :：,-]+?)\]", RegexOptions.Singleline)] public static partial Regex EquipRegex { get; }
    /// <summary>Data of an item in a chat message.</summary>
    [GeneratedRegex("#item#([\u4e00-\u9fa5a-zA-Z0-9|'_()（）*. :：,\\[\\]\"{}-]+?)#item#", RegexOptions.Singleline)] public static partial Regex EquipDetailRegex { get; }

    /// <summary>Event types that are used in words and not in links.</summary>
    static readonly RichTextEventEnum[] nonLinkTypes =
        [RichTextEventEnum.TABLE, RichTextEventEnum.AncientRobotName, RichTextEventEnum.MyFightPoint, RichTextEventEnum.MyReikiRoot, RichTextEventEnum.MyDefense, RichTextEventEnum.JobLabel];
    static readonly Dictionary<string, RichTextEventEnum> linkTypes = Enum.GetValues<RichTextEventEnum>().Except(nonLinkTypes)
        .ToDictionary(static kind => kind.ToString().ToLowerInvariant());
    internal static IReadOnlyCollection<RichTextEventEnum> LinkTypes => linkTypes.Values;

    /// <summary>Replaces the content of each link with its visible text. The tags around it stay.</summary>
    public static string Analysis(string text, List<HrefInfo> links) => HrefRegex.Replace(text, tag =>
    {
        var (link, shown, before) = (new HrefInfo(), new StringBuilder(), new StringBuilder());
        if (RichTextMgr.presentRichText.IfAlive() is not null) link.unlineColor = UIHelper.GetUIColor(TextColType.Green, RichTextMgr.Bright);
        foreach (var one in MarkupItems.SplitEvents(tag.Groups[1].Value))
            if (SuitNameAnalysis.SuitName_Regex.IsMatch(one)) before.Insert(0, one); else Read(one, link, shown);
        links.Add(link);
        return $"{before}<a>{shown}</a>";
    });

    /// <summary>Removes the tags and adds the position of each link to <c>linkPositions</c>.</summary>
    internal static string RemoveTags(string text, List<(int Start, int End)> linkPositions)
    {
        int removedLength = 0;
        return HrefRegex.Replace(text, tag =>
        {
            int start = tag.Index - removedLength;
            linkPositions.Add((start, start + tag.Groups[1].Length));
            removedLength += tag.Length - tag.Groups[1].Length;
            return tag.Groups[1].Value;
        });
    }

    static void Read(string text, HrefInfo link, StringBuilder? shown)
    {
        bool afterText = false;
        foreach (var (item, blank) in MarkupItems.SplitLinkText(text))
        {
            var (key, value) = MarkupItems.SplitPair(item);
            if (key is not null) ReadItem(link, key, value);
            // Keeps spaces between words, but not those next to a key=value item.
            else shown?.Append(blank && afterText ? " " : "").Append(value);
            afterText = key is null;
        }
    }

    static void ReadItem(HrefInfo link, string key, string value)
    {
        if (linkTypes.TryGetValue(key, out var kind)) link.mEvents.Add(kind);
        switch (key)
        {
            case "movepos" or "findplayer": return;
            case "color":
                if (Numbers.TryRead(value, out int quality) && quality != -1) link.unlineColor = UIHelper.GetUIColor(quality, RichTextMgr.Bright);
                return;
            case "ul":
                link.unline = Numbers.ReadOr(value, 1) > 0;
                return;
            case "showitem":
                var row = ItemConfig.Get(Numbers.Read<int>(value)) ?? throw new KeyNotFoundException($"There is no item {value}");
                link.unlineColor = UIHelper.GetUIColor(row.ItemColor, RichTextMgr.Bright);
                break;
            case "userdata" when link.Number("showitem") is { } id && ItemConfig.Get(id) is { Type: ItemTypes.Wings }:
                link.unlineColor = UIHelper.GetUIColor(ItemLogicUtility.Instance.GetItemQuality(id, ConfigParse.Analysis(value)), RichTextMgr.Bright);
                break;
        }
        link.Add(key, value);
    }

    /// <summary>Runs an event of a link without showing the text. Quests use this to lead the hero to the goal.</summary>
    public static bool ExcuteHrefEvent(string _msg, int index = 0, bool fromAutoTask = false) => ParseLinks(_msg, fromAutoTask).Execute(index);
    public static bool ContainsKey(string text, string key) => ParseLinks(text, false).mSplits.ContainsKey(key);

    static HrefInfo ParseLinks(string text, bool fromAutoTask)
    {
        var all = new HrefInfo { fromAutoTask = fromAutoTask };
        foreach (Match tag in HrefRegex.Matches(text))
            foreach (var one in MarkupItems.SplitEvents(tag.Groups[1].Value)) Read(one, all, null);
        return all;
    }
}
