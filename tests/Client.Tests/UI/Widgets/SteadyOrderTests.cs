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
}
