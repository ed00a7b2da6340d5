using PracticeWorld;
using Vexal.UI;

namespace Client.Tests.Social;

public class MailTextTests
{
    static readonly (string Text, string Told)[] cases =
    [
        ("Sender_Bai<$_$><MailTemplate>Auction_Sold</MailTemplate>['Ladle']", "Clerk Bai|Sold at auction|Ladle has been sold."),
        (@"Sender_Yue<$_$><MailTemplate>FirstKill_First<\/MailTemplate>['Mei','Old Tusk']",
            "Yue the Post Rider|Reward for a first kill|Dear Mei, you were the first on this server to defeat Old Tusk."),
        ("Mei<$_$>The ferry<$_$>It creaked.", "Mei|The ferry|It creaked."),
        ("Mei<$_$>The ferry", "Mei|The ferry|"),
        // Nothing of the mail shown before may remain.
        ("Sender_Yue<$_$><MailTemplate>Nothing</MailTemplate>['Mei']", "Yue the Post Rider||"),
    ];

    [Fact]
    public void A_mail_has_sender_title_and_content() => Fresh.Run(static () =>
    {
        MailConfig.Init(true);
        FuncConfigConfig.Init(true);
        var letters = MailAllModel.Instance;
        foreach (var (text, told) in cases)
        {
            letters.ReFreshModel(new() { PackList = [new() { GUID = "one\0", CreateTime = "2026-12-24 1:2:3", Text = text }] });
            letters.GetReciveMailContent(letters.GetMailInfo("one")!);
            Assert.StartsWith(told, $"{letters.mailSendPersonStr}|{letters.mailTitleStr}|{letters.mailContentstr}");
        }
        Assert.Equal((1, new DateTime(2026, 12, 24, 1, 2, 3)), (letters.GetTimeOrderMaillist().Count, letters.GetMailInfo("one")!.mailGetTime));
    });

    /// <summary>Some mails end with the name of their writer, for example "Come soon. Yue".</summary>
    [Fact]
    public void A_signed_mail_comes_from_its_writer()
    {
        static string GetSenderName(string mail) => ServerTables<FuncConfigConfig>.Get(PracticeWorld.Features.Mail.GetSender(mail))!.Numerical1;
        // Without a name at its end a text ends with a full stop.
        var signed = ServerTables<MailConfig>.All.Select(static row => (row.MailType, Name: row.Content.Split(' ', '.', '!', '?')[^1]))
            .Where(static mail => mail.Name != "").ToArray();
        Assert.NotEmpty(signed);
        Assert.Empty(signed.Where(static mail => !GetSenderName(mail.MailType).Contains(mail.Name, StringComparison.OrdinalIgnoreCase)));
    }

    [Theory]
    [InlineData(true, true, true, true)]
    [InlineData(true, false, true, false)]
    [InlineData(false, false, true, true)]
    [InlineData(false, false, false, false)]
    public void A_mail_with_items_is_deleted_only_if_selected(bool holds, bool ticked, bool shown, bool goes) =>
        Assert.Equal(goes, new MailInfo { Silver = holds ? 5u : 0, isChoose = ticked }.ShouldDelete(shown));
}
