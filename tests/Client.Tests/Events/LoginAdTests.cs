using Vexal.UI;

namespace Client.Tests.Events;

public class LoginAdTests
{
    /// <summary>Plans and races that aren't there are never pointed to; what asks for nothing always is.</summary>
    [Theory]
    [InlineData("0", false), InlineData("1", false), InlineData("2", false), InlineData("", true), InlineData("9", true)]
    public void OnlyWhatIsThereIsShown(string condition, bool isOffered) => Fresh.Run(() =>
        Assert.Equal(isOffered, LoginAdModel.IsConditionMet(LoginAdConfig.Parse($"1\tPicture\t48\t{condition}\tSign"))));
}
