namespace PracticeWorld.Features;

/// <summary>The notice board of the village. Its client side is a script that reads the records byte by byte.</summary>
sealed class NoticeBoard : Feature
{
    static readonly string[] notices =
    [
        "Wolves were heard near the mill after dark. Walk in company.",
        "Letter boxes have short quests for experience, from level 20 on. Somebody writes them every day.",
    ];

    [Wrapped(0x03FE)]
    internal class CF001_tagCMNoticeBoard : GameNetPackBasic;

    internal class HF001_tagMCNoticeBoard : GameNetPackBasic
    {
        [BYTE] public byte Count;
        [Many(nameof(Count))] public Notice[] Notices;

        internal class Notice
        {
            [Chars(StrWriteLen.WORD)] public string Text;
        }
    }

    void Answer(Hero hero, CF001_tagCMNoticeBoard request) =>
        hero.Send(new HF001_tagMCNoticeBoard { Notices = [.. notices.Select(text => new HF001_tagMCNoticeBoard.Notice { Text = text })] });
}
