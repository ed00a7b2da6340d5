namespace Client.Tests.HeroData;

public class FormulaTests
{
    [Theory]
    [InlineData("2+3*4", 14)] [InlineData("(2+3)*4", 20)] [InlineData("8-2-1", 5)] [InlineData("8/2/2", 2)] [InlineData("10/0", 10)] [InlineData("-3-2", -5)] [InlineData("2*-3", -6)]
    [InlineData("2+3^2", 25)] [InlineData("2^3^2", 64)] [InlineData("2*3!10+1", 6)] [InlineData("5@3", 5)] [InlineData("-7%3", -1)]
    [InlineData("3.7#", 3)] [InlineData("3.7#+1", 3)] [InlineData("(3.7#)+1", 4)] [InlineData("3.2$", 4)] [InlineData("16&", 4)]
    [InlineData("0.1+0.2", 0.3)] [InlineData("1/3*3", 0.999999999999999)] [InlineData("1E+15*2", 2e15)] [InlineData("1/100000", 0.00001)] [InlineData("2(0-3)", -1)]
    [InlineData("Lv*2", 24)] [InlineData("2Lv", 212)] [InlineData("Unknown+1", 1)] [InlineData("Half*4", 2)] [InlineData("((1+1)*2", 4)]
    [InlineData("x*2", 0)] [InlineData("2 +3", 0)] [InlineData("2E5*3", 0)]
    public void Formulas_are_calculated(string formula, double result)
    {
        Equation.Instance.Clear();
        Equation.Instance.AddKeyValue("Lv", 12);
        Equation.Instance.AddKeyValue("Lv", 20);
        Equation.Instance.AddKeyValue("Half", 0.5f);
        Assert.Equal(result, Equation.Instance.Eval<double>(formula));
    }

    [Fact]
    public void Formula_results_fit_the_requested_type()
    {
        var formula = Equation.Instance;
        formula.Clear();
        Assert.Equal((0, 2, 2.5f), (formula.Eval<int>("10/4"), formula.Eval<int>("10/4#"), formula.Eval<float>("10/4")));
        Assert.Equal((0, 0L, 0ul, 999999999999999L),
            (formula.Eval<int>("3000000000+0"), formula.Eval<long>("1E+15+0"), formula.Eval<ulong>("0-1"), formula.Eval<long>("1E+15-1")));
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(formula.Eval<int>("3~5"), 3, 4));
    }

    [Theory]
    [InlineData(0, "0")] [InlineData(64, "10")] [InlineData(2275, "zz")] [InlineData(22300, "5ss")] [InlineData(int.MaxValue, "1/////")]
    public void Skill_ids_are_encoded_in_three_characters(int number, string text)
    {
        Assert.Equal(text, MathUtils.Convert10To64(number));
        Assert.Equal(number, MathUtils.Convert64To10($"--{text} "));
    }

    [Theory]
    [InlineData("")] [InlineData("a*")] [InlineData("//////")]
    public void An_invalid_skill_code_gives_zero(string text) => Assert.Equal(0, MathUtils.Convert64To10(text));
}
