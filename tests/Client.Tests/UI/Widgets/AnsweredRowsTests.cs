namespace Client.Tests.UI.Widgets;

public class AnsweredRowsTests
{
    [Fact]
    public void Answered_rows_keep_their_places()
    {
        var rows = new AnsweredRows<char>(static one => one);
        foreach (var pending in (string[])["abc", "bc", "bd"]) rows.Update(pending);
        Assert.Equal("a- b c- d", string.Join(' ', Enumerable.Range(0, rows.Count).Select(row => rows.Find(row)!.Value)
            .Select(static row => $"{row.Entry}{(row.IsAnswered ? "-" : "")}")));
    }
}
