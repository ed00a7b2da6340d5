using Vexal.UI;

namespace Client.Tests.Starting;

public class LoadingTests
{
    [Theory]
    [InlineData("{\"a\": 30}", 30, false)]
    [InlineData("{\"a\": 30}", 31, true)]
    [InlineData("{\"a\": \"30-80\"}", 79, true)]
    [InlineData("{\"a\": \"30-80\"}", 80, false)]
    [InlineData("{\"b\": 30}", 1, true)]
    [InlineData("no list", 1, true)]
    public void Loading_pictures_can_be_limited_to_levels(string limits, int level, bool admitted) =>
        Assert.Equal(admitted, new LoadingBackGroundConfig { levelLimit = limits }.IsAllowed("a", level));

    [Theory]
    [InlineData(6, 5, "1 2 3 4")]
    [InlineData(6, 35, "2 3 4 5")]
    [InlineData(6, 99, "3 4 5 6")]
    [InlineData(4, 99, "1 2 3 4")]
    [InlineData(2, 99, "1 2")]
    public void The_preview_of_functions_follows_the_heros_level(int functions, int level, string shown) =>
        Assert.Equal(shown, string.Join(' ',
            LoadingWin.ChooseFunctions(level, Enumerable.Range(1, functions).Select(id => new LoadingFunctionConfig { ID = id, Level = id * 10 }))));
}
