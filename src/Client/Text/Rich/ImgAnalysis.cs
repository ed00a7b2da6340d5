using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>Replaces the tags of images and emoticons with transparent characters of the same size.</summary>
public static partial class ImgAnalysis
{
    [GeneratedRegex("<Img (.*?)/>", RegexOptions.Singleline)] public static partial Regex Img_Regex { get; }
    [GeneratedRegex("<color=#00000000><quad (.*?) index=([0-9]+)/>", RegexOptions.Singleline)] public static partial Regex Quad_Img_Regex { get; }
    /// <summary>The code of an emoticon, as typed by players.</summary>
    [GeneratedRegex("#~([0-9a-zA-Z]{3})")] public static partial Regex FaceRegex { get; }

    /// <summary>Replaces "#~joy" with the emoticon of that name. Shorter names are filled up with zeros. Unknown codes stay unchanged.</summary>
    public static string ReplaceFace(string msg) => FaceRegex.Replace(msg, static typed =>
        typed.Groups[1].Value.Replace("0", "") is var key && UIFrameMgr.Inst.ContainsFace(key) ? $"<Img face={key}/>" : typed.Value);

    public static string ReplaceFace(string msg, out int cnt)
    {
        cnt = FaceRegex.Count(msg);
        return FaceRegex.Replace(msg, "");
    }

    public static string Analysis(string text, List<ImgInfo> images) => Img_Regex.Replace(text, tag =>
    {
        var image = Read(tag.Groups[1].Value);
        image.index = images.Count;
        images.Add(image);
        var ratio = Math.Round(image.width / image.height, 1, MidpointRounding.ToEven);
        return string.Create(CultureInfo.InvariantCulture, $"<color=#00000000><quad size={image.height} width={ratio} index={image.index}/></color>");
    });

    static ImgInfo Read(string content)
    {
        var (image, richText) = (new ImgInfo(), RichTextMgr.presentRichText.IfAlive());
        foreach (var item in MarkupItems.SplitEvents(content).SelectMany(MarkupItems.SplitItems))
        {
            var (key, value) = MarkupItems.SplitPair(item);
            if (key is "img" or "chat" or "face") image.spriteName = value;
            if (key is "face")
            {
                image.IsFace = true;
                if (richText is not null) image.width = image.height = richText.FaceSize;
            }
            if (key is "size") image.width = image.height = Numbers.Read<float>(value);
        }
        if (!image.IsFace && IconConfig.inited && (image.sprite = UILoader.LoadSprite(image.spriteName)) is { } sprite)
            (image.width, image.height) = richText?.GetImageSize(sprite) ?? (sprite.Size.X, sprite.Size.Y);
        return image;
    }
}
