using System.Reflection;

/// <summary>
/// Parses the markup of chat lines, notices and quests: links "&lt;a&gt;text|tip=key&lt;/a&gt;", images "&lt;Img img=icon/&gt;", emoticons
/// "#~001" and words "&lt;Word info=npc id=5/&gt;". Colours and sizes are handled by the text label itself.
/// </summary>
public static class RichTextMgr
{
    static Dictionary<RichTextEventEnum, TRichTextEvent>? events;

    /// <summary>
    /// The text that is being parsed, or was parsed last. It decides whether words and links use colours for a light or dark background.
    /// </summary>
    public static RichText? presentRichText { get; private set; }
    public static bool Bright => presentRichText.IfAlive() is { colorType: RichText.ColorType.Bright };

    /// <summary>Returns the text to draw, with its images and links in the order of the text.</summary>
    public static string Analysis(string text, out List<ImgInfo> imgList, out List<HrefInfo> hrefList, RichText? richText)
    {
        presentRichText = richText;
        (imgList, hrefList) = ([], []);
        text = ApplySteps(text, imgList, hrefList, out var links);
        if (imgList.Count + links.Count > 0) AssignVertexIndexes(text, imgList, hrefList, links);
        return text;
    }

    public static string Analysis(string text) => ApplySteps(text, [], [], out _);

    /// <summary>Applies the steps in order. If one fails, returns the result of the step before it.</summary>
    static string ApplySteps(string text, List<ImgInfo> images, List<HrefInfo> links, out List<(int Start, int End)> linkPositions)
    {
        linkPositions = [];
        if (!text.AsSpan().ContainsAny('<', '#')) return text;
        text = ImgAnalysis.ReplaceFace(text);
        try
        {
            text = ColorAnalysis.Analysis(text);
            text = WordAnalysis.ReplaceSpace(text);
            text = ImgAnalysis.Analysis(text, images);
            text = WordAnalysis.Analysis(text);
            text = HrefAnalysis.Analysis(text, links);
            text = SuitNameAnalysis.Analysis(text);
            text = HrefAnalysis.RemoveTags(text, linkPositions);
        }
        catch (Exception failure) when (failure is FormatException or ArgumentException or KeyNotFoundException or OverflowException)
        {
            DebugEx.LogError($"{failure.Message}\n{failure.StackTrace}");
        }
        return text;
    }

    /// <summary>Converts character positions to vertex indexes. Each visible character has four vertices.</summary>
    static void AssignVertexIndexes(string text, List<ImgInfo> images, List<HrefInfo> links, List<(int Start, int End)> linkPositions)
    {
        var before = TextMeasure.CountCharactersBefore(text);
        for (int i = 0; i < linkPositions.Count && i < links.Count; i++)
            (links[i].start, links[i].end) = (before[linkPositions[i].Start] * 4, before[linkPositions[i].End] * 4 - 1);
        int next = 0;
        foreach (var image in ImgAnalysis.Quad_Img_Regex.EnumerateMatches(text))
            if (next < images.Count) images[next++].end = before[image.Index] * 4 + 3;
    }

    static Dictionary<RichTextEventEnum, TRichTextEvent> Handlers => events ??= (
        from type in ClassNames.FindSubclasses(typeof(TRichTextEvent))
        from attribute in type.GetCustomAttributes<RichEventAttribute>()
        select (attribute.Type, Handler: type)).ToDictionary(one => one.Type,
        one => (TRichTextEvent)Activator.CreateInstance(one.Handler, nonPublic: true)!);

    public static bool HasHandler(RichTextEventEnum type) => Handlers.ContainsKey(type);

    /// <summary>Runs a link.</summary>
    public static bool ExecuteEvent(RichTextEventEnum type, HrefInfo href) => Handlers.TryGetValue(type, out var handler) && handler.Execute(href);

    public static string GetDisplay(RichTextEventEnum type, IReadOnlyDictionary<string, string> values) =>
        Handlers.TryGetValue(type, out var handler) ? handler.GetDisplay(values) : "";
}
