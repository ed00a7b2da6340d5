namespace Client.Tests.HeroData;

public class NameTests
{
    /// <summary>A name must not look like another player's, or pretend to be the game's staff.</summary>
    [Theory]
    [InlineData("Ann", null)]
    [InlineData("张三", null)]
    [InlineData("Zoë2", null)]
    [InlineData("", "CreateRole_NameNull")]
    [InlineData("An", "CreateRole_NameShort")]
    [InlineData("Annabella", "CreateRole_NameLimit")]
    [InlineData("Ann\u200B", "NameSigns")]
    [InlineData("Ann\u3164", "NameSigns")]
    [InlineData("An n", "NameSigns")]
    [InlineData("GMAnn", "L1007")]
    [InlineData("ＳＹＳＴＥＭ", "L1007")]
    public void Misleading_hero_names_are_refused(string name, string? objection) => Assert.Equal(objection, UIHelper.GetNameError(name));
}
