namespace Groundwork.Tests;

public class ScriptModuleTests
{
    static object? Run(string text) =>
        new ScriptRuntime().Run("local lpeg = require 'lpeg' local P, R, S, C, V = lpeg.P, lpeg.R, lpeg.S, lpeg.C, lpeg.V " + text, "test");

    [Theory]
    [InlineData("return lpeg.match(R'09'^1, '123abc')", 4.0)]
    [InlineData("return lpeg.match(P'a' + 'b', 'c')", null)]
    [InlineData("return ((1 - P'x')^0 * C'x'):match('abx')", "x")]
    [InlineData("return select('#', lpeg.match(C(C'a' * 'b'), 'ab'))", 2.0)]
    [InlineData("return lpeg.match(lpeg.Cs((S'<>' / { ['<'] = '(', ['>'] = ')' } + 1)^0), '<a>')", "(a)")]
    [InlineData("return lpeg.match(lpeg.Cf(lpeg.Cc(0) * (C(R'09') / tonumber)^1, function(a, b) return a + b end), '1234')", 10.0)]
    [InlineData("return lpeg.match(lpeg.Ct(lpeg.Cg(C(R'az'^1), 'name') * ' ' * C(1)), 'lin 7').name", "lin")]
    [InlineData("return lpeg.match(lpeg.Cg(S'\"!', 'q') * C((1 - lpeg.Cmt(lpeg.Cb'q' * C(1), function(_, _, a, b) return a == b end))^0), '\"ab\"')", "ab")]
    [InlineData("return lpeg.match(P{ 'sum', sum = V'one' * ('+' * V'one')^0 * -1, one = R'09' + '(' * V'sum' * ')' }, '1+(2+3')", null)]
    [InlineData("return lpeg.match(P{ '(' * ((1 - S'()') + V(1))^0 * ')' } * -1, '(a(b)c)')", 8.0)]
    [InlineData("return lpeg.match(#P'ab' * C(1) * lpeg.B'a' * -P'a', 'ab')", "a")]
    [InlineData("return lpeg.match((C(1) * C(1)) / '%2%1%0%%', 'ab')", "baab%")]
    [InlineData("return lpeg.match((P'a'^-2)^0 * lpeg.Cp(), 'aaaa')", 5.0)]
    public void Script_patterns_match_texts(string script, object? expected) => Assert.Equal(expected, Run(script));

    [Fact]
    public void An_endless_pattern_is_a_script_error()
    {
        Assert.Throws<ScriptError>(() => Run("return lpeg.match(P{ V(1) * 'a' }, 'aaa')"));
        Assert.Throws<ScriptError>(() => Run("return lpeg.match(P{ V'nobody' }, 'aaa')"));
    }

    // message Item { int32 id = 1; string name = 2; repeated sint32 marks = 3; map<string, Item> parts = 4; Side side = 5; uint64 guid = 6; }
    const string Schema = """
        local function field(name, number, kind, label, type)
          local s = '\10' .. string.char(#name) .. name .. '\24' .. string.char(number) .. '\32' .. string.char(label or 1) .. '\40' .. string.char(kind)
          if type then s = s .. '\50' .. string.char(#type) .. type end
          return s
        end
        local function piece(tag, text) return string.char(tag) .. string.char(#text) .. text end
        local entry = piece(10, 'PartsEntry') .. piece(18, field('key', 1, 9)) .. piece(18, field('value', 2, 11, 1, '.game.Item')) .. piece(58, '\56\1')
        local item = piece(10, 'Item') .. piece(18, field('id', 1, 5)) .. piece(18, field('name', 2, 9)) .. piece(18, field('marks', 3, 17, 3))
          .. piece(18, field('parts', 4, 11, 3, '.game.Item.PartsEntry')) .. piece(18, field('side', 5, 14, 1, '.game.Side')) .. piece(18, field('guid', 6, 4))
        local function long(tag, text) return string.char(tag) .. string.char(#text % 128 + 128) .. string.char(math.floor(#text / 128)) .. text end
        item = item .. piece(26, entry)
        local side = piece(10, 'Side') .. piece(18, piece(10, 'LEFT') .. '\16\0') .. piece(18, piece(10, 'RIGHT') .. '\16\1')
        local file = piece(18, 'game') .. long(34, item) .. piece(42, side) .. piece(98, 'proto3')
        local pb = require 'pb'
        pb.load(long(10, file))

        """;

    [Theory]
    [InlineData("return pb.tohex(pb.encode('game.Item', { id = 150, name = 'é', side = 'RIGHT' }))", "0896011202C3A92801")]
    [InlineData("return pb.tohex(pb.encode('game.Item', { marks = { -1, 2 } }))", "1A020104")]
    [InlineData("return pb.decode('game.Item', pb.encode('game.Item', { parts = { a = { id = -3 } } })).parts.a.id", -3.0)]
    [InlineData("return pb.decode('game.Item', pb.encode('game.Item', { guid = '18446744073709551614' })).guid", "18446744073709551614")]
    [InlineData("return pb.decode('game.Item', '').side", "LEFT")]
    [InlineData("return pb.enum('game.Side', 'RIGHT')", 1.0)]
    [InlineData("return tostring(pcall(pb.decode, 'game.Item', '\\18\\9a'))", "false")]
    public void Messages_are_encoded_by_their_schema(string script, object expected) =>
        Assert.Equal(expected, new ScriptRuntime().Run(Schema + script, "test"));
}
