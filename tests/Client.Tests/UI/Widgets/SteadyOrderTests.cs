namespace Client.Tests.UI.Widgets;

public class SteadyOrderTests
{
    [Theory]
    [InlineData("", "cab", "cab")]
    [InlineData("abc", "bca", "abc")]
    [InlineData("abc", "ca", "ac")]
    [InlineData("abc", "xbcya", "xabyc")]
    public void Rows_on_the_screen_keep_their_order(string shown, string sorted, string rows) =>
        Assert.Equal(rows, string.Concat(SteadyOrder.Keep(shown, sorted, static one => one)));

    [Fact]
    public void Answered_rows_keep_their_places()
    {
        var rows = new AnsweredRows<char>(static one => one);
        foreach (var pending in (string[])["abc", "bc", "bd"]) rows.Update(pending);
        Assert.Equal("a- b c- d", string.Join(' ', Enumerable.Range(0, rows.Count).Select(row => rows.Find(row)!.Value)
            .Select(static row => $"{row.Entry}{(row.IsAnswered ? "-" : "")}")));
    }
}
