namespace Client.Tests.Text;

public class FilterTests
{
    static void SetBannedWords(params string[] words)
    {
        foreach (var word in words) new DirtyWordConfig { word = word }.OnConfigParseCompleted();
        DirtyWordConfig.DirtyWordInit();
        Assert.True(SpinWait.SpinUntil(() => DirtyWordConfig.IsDirtWord("x"), 5000));
    }

    [Fact]
    public void Banned_words_are_found_and_masked() => Fresh.Run(static () =>
    {
        Assert.False(DirtyWordConfig.IsDirtWord("x"));
        SetBannedWords("abcd", "x", "X", "");
        (string Typed, bool Dirty, string Shown)[] cases =
        [
            ("", false, ""),
            ("axb", true, "a*b"),
            ("so a b  cd it is", true, "so ******* it is"),
            ("a-b-c-d", false, "a-b-c-d"),
            ("Abcd", true, "****"),
            ("ABCD", true, "****"),
            ("ａbcd", true, "****"),
            ("ab#~001cd", false, "*********"),
            ("#~001 hi", false, "#~001 hi"),
            ("abc", false, "abc"),
            ("\uFFFFabcdabcd", true, "\uFFFF********"),
        ];
        foreach (var (typed, dirty, shown) in cases) Assert.Equal((typed, dirty, shown),
            (typed, DirtyWordConfig.IsDirtWord(typed), DirtyWordConfig.IsDirtWord(typed, '*')));
    });
}
