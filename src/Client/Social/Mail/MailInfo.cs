using System.Globalization;
using System.Text.RegularExpressions;

namespace Vexal.UI;

/// <summary>An attached item.</summary>
public partial class MailItemModel
{
    public uint ItemID;
    public int Count;
    public byte IsBind;
    public string UserData = "";
}

/// <summary>A mail to the hero.</summary>
public partial class MailInfo
{
    const string PartSeparator = "<$_$>";

    public string GUID = "", CreateTime = "", Text = "";
    public byte Count, IsRead;
    public uint Gold, GoldPaper, Silver;
    /// <summary>Selected in the window.</summary>
    public bool isChoose;
    public DateTime mailGetTime;
    public MailItemModel[] Items = [];

    [GeneratedRegex(@"<MailTemplate>([^>.\n]*)</MailTemplate>([^>\n]*)", RegexOptions.Singleline)] private static partial Regex Template { get; }
    /// <summary>Mail texts arrive with escaped slashes. This pattern finds them, so that the backslashes can be removed.</summary>
    [GeneratedRegex(@"[\\]*\/[\\]*", RegexOptions.Singleline)] private static partial Regex EscapedSlashes { get; }

    public bool HasAttachments => Count != 0 || Gold != 0 || GoldPaper != 0 || Silver != 0;

    /// <summary>True if the mail is deleted with the next cleanup. A mail with attachments is only deleted if it is selected.</summary>
    internal bool ShouldDelete(bool isShown) => isChoose || isShown && !HasAttachments;

    internal void CopyFrom(HA9A1_tagGCQueryCompensationResult.tagGCCompensationPack pack)
    {
        (GUID, CreateTime, Text) = (UIHelper.ServerStringTrim(pack.GUID), UIHelper.ServerStringTrim(pack.CreateTime),
            EscapedSlashes.Replace(pack.Text, "/"));
        Count = pack.Count;
        IsRead = pack.IsRead;
        Gold = pack.Gold;
        GoldPaper = pack.GoldPaper;
        Silver = pack.Silver;
        // A mail with an invalid date is sorted as the oldest.
        mailGetTime = DateTime.TryParse(UIHelper.GetTime(CreateTime), CultureInfo.InvariantCulture, out var time) ? time : DateTime.MinValue;
        Items = [.. (pack.Items ?? []).Select(static one =>
            new MailItemModel { ItemID = one.ItemID, Count = (int)one.Count, IsBind = one.IsBind, UserData = one.UserData })];
    }

    string[] Parts => Text.Split(PartSeparator, StringSplitOptions.RemoveEmptyEntries);
    bool IsTemplate(out Match found) => (found = Template.Match(Text)).Success;
    MailConfig? TemplateRow => IsTemplate(out var found) ? MailConfig.Get(found.Groups[1].Value) : null;

    internal string Type => TemplateRow?.MailType ?? "";
    internal string Title => IsTemplate(out _) ? TemplateRow?.Title ?? "" : Parts.ElementAtOrDefault(1) ?? "";

    /// <summary>For known senders the mail contains a key instead of the name.</summary>
    internal string Sender => Parts is not [var first, ..]
        ? "" : FuncConfigConfig.Get(first.Trim())?.Numerical1 ?? (IsTemplate(out _) && first.Contains("<MailTemplate>") ? "" : first);

    /// <param name="schedule">Creates the list of the day's activities, which replaces the placeholder in daily mails.</param>
    internal string Content(Func<string> schedule)
    {
        if (!IsTemplate(out var found)) return Parts.ElementAtOrDefault(2) ?? "";
        if (TemplateRow is not { } row || found.Groups[2].Value is not { Length: > 1 } list) return "";
        var values = list[1..^1].Split(',').Select(static word => word.Replace("'", "").Trim()).ToArray();
        var parts = row.Content.Split("{0}");
        bool isDailyMail = row.MailType == MailAllModel.DailyMailType;
        return string.Concat(parts.Select((part, i) => i == parts.Length - 1
            ? part : part + (isDailyMail ? schedule() : values.ElementAtOrDefault(i))));
    }
}
