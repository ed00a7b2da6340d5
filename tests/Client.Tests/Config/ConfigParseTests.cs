using System.Collections;

namespace Client.Tests.Config;

public class ConfigParseTests
{
    static string Show(object? value) => value switch
    {
        null => "none",
        IDictionary pairs => string.Join(' ', pairs.Keys.Cast<object>().Select(key => $"{key}={Show(pairs[key])}")),
        string text => $"[{text}]",
        IEnumerable list => string.Join(',', list.Cast<object?>().Select(Show)),
        _ => FormattableString.Invariant($"{value}"),
    };

    static readonly Dictionary<string, Func<string, object?>> readers = new()
    {
        ["list"] = ConfigParse.GetMultipleStr,
        ["ints"] = ConfigParse.GetMultipleStr<int>,
        ["second"] = text => ConfigParse.GetMultipleStr(text, 1),
        ["of 2"] = text => ConfigParse.GetKeyValue(text, "2"),
        ["keys"] = ConfigParse.GetKeyValueKeys<int>,
        ["values"] = ConfigParse.GetKeyValueValues<int>,
        ["int to int"] = ConfigParse.GetDic<int, int>,
        ["int to float"] = ConfigParse.GetDic<int, float>,
        ["piece x"] = text => ConfigParse.GetSegValue(text, "x", ConfigParse.SegStrType.Multiple),
        ["item"] = ConfigParse.Analysis,
    };

    [Theory]
    [InlineData("list", "3|5||8", "[3],[5],[],[8]")]
    [InlineData("list", "|", "[],[]")]
    [InlineData("list", "", "none")]
    [InlineData("ints", "3| 5|-2", "3,5,-2")]
    [InlineData("ints", "1|2|", null)]
    [InlineData("second", "a|b", "[b]")]
    [InlineData("second", "a", "[]")]
    [InlineData("of 2", "1_a|2_b|2_c", "[b]")]
    [InlineData("keys", "1_100|7|3_300_9", "1,0,3")]
    [InlineData("values", "1_100|7|3_300_9", "100,0,300")]
    [InlineData("int to int", "1_100|7|3_300", "1=100 3=300")]
    [InlineData("int to int", "1_5|1_6", null)]
    [InlineData("int to float", "1_0.5|2_1.25", "1=0.5 2=1.25")]
    [InlineData("piece x", "a|b", "[a]")]
    [InlineData("item", "{'17' : ['3','4'], '50':['1500']}\0\0", "17=3,4 50=1500")]
    [InlineData("item", "{'5':[1],'5':[2]}", "5=1")]
    [InlineData("item", "\0none", "none")]
    [InlineData("item", "{'5':[]}", null)]
    public void Cells_are_parsed_by_their_format(string reader, string text, string? result)
    {
        if (result is null) Assert.ThrowsAny<Exception>(() => readers[reader](text));
        else Assert.Equal(result, Show(readers[reader](text)));
    }
}
