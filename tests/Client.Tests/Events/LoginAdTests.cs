using Vexal.UI;

namespace Client.Tests.Events;

public class LoginAdTests
{
    /// <summary>
    /// An advertisement for an investment or a ranking is shown only while that is available. One without a condition is always shown.
    /// </summary>
    [Theory]
    [InlineData("0", false), InlineData("1", false), InlineData("2", false), InlineData("", true), InlineData("9", true)]
    public void Only_available_offers_are_advertised(string condition, bool isOffered) => Fresh.Run(() =>
        Assert.Equal(isOffered, LoginAdModel.IsConditionMet(LoginAdConfig.Parse($"1\tPicture\t48\t{condition}\tSign"))));
}
