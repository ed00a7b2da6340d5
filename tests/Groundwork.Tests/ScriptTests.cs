namespace Groundwork.Tests;

public class ScriptTests
{
    public enum Side { Left = 1, Right = 2 }
    public class Shelf<T> { public static T? Last; public static int Count(string what) => what.Length; }

    public class Hero : Shelf<Hero>
    {
        public string name = "";
        public int level { get; set; }
        public ulong id = ulong.MaxValue - 1;
        public Side side;
        public List<int> bag = [3, 4];
        public event Action<int>? Grown;
        public Action? rested;
        public Hero() { }
        public Hero(string name) => this.name = name;
        public void Grow(int by) { level += by; Grown?.Invoke(level); }
        public string Say(int number) => $"number {number}";
        public string Say(string text) => $"text {text}";
        public string Join(string format, params object[] values) => string.Format(format, values);
        public T Make<T>() where T : new() => new();
        public bool Split(int sum, out int half) { half = sum / 2; return sum % 2 == 0; }
        public ulong Same(ulong id) => id;
        public int Sum(byte[] bytes) => bytes.Sum(one => one);
        public void Fall() => throw new InvalidOperationException("fell");
    }

    public interface IModel { int Size { get; set; } int Add(int more); }
    static readonly ScriptRuntime runtime = new() { Classes = name => name switch { "Hero" => typeof(Hero), "Side" => typeof(Side), _ => null } };

    static ScriptTests() => ClassNames.Add(typeof(ScriptTests).Assembly);

    static object? Run(string text, ScriptTable? table = null) => runtime.Run(text, "test", table);

    [Fact]
    public void Each_script_environment_has_its_own_variables()
    {
        runtime.Globals.Set("shared", 5);
        var (table, two) = (runtime.NewEnvironment(), runtime.NewEnvironment());
        Run("y = shared + 1 function Say() return y end", table);
        Run("y = shared + 2 function Say() return y end", two);
        Assert.Equal((6, 7), (table.Get<Func<int>>("Say")!(), two.Get<Func<int>>("Say")!()));
        Assert.Null(Run("return y"));
        Assert.Null(table.Get<object>("shared"));
    }

    [Theory]
    [InlineData("local function f() return 1 + f() end f()")]
    [InlineData("function g(t) local u = setmetatable({}, { __index = function(_, k) return g(t)[k] end }) return u.x end g({})")]
    [InlineData("function h() return ('a'):gsub('a', h) end h()")]
    [InlineData("function i() table.sort({ 2, 1 }, function(a, b) i() return a < b end) end i()")]
    [InlineData("function j() return coroutine.wrap(j)() end j()")]
    [InlineData("local t = setmetatable({}, { __tostring = function(x) return string.format('%s', x) end }) print(t)")]
    public void An_endless_recursion_is_a_script_error(string text)
    {
        for (int i = 0; i < 2; i++)
        {
            Assert.Throws<ScriptError>(() => Run(text));
            Assert.Equal(3.0, Run("return 1 + 2"));
        }
    }

    /// <summary>None of these scripts may end the program or block it for ever, and a script can't catch the error that stops it.</summary>
    [Theory]
    [InlineData("xpcall(function() error('a') end, function() error('b') end) return 3", null)]
    [InlineData("return {0}", "{")]
    [InlineData("return {0} 1", "- ")]
    [InlineData("{0}", "do ")]
    [InlineData("return {0} 1", "1 + ")]
    [InlineData("return {0} 1", "1 and ")]
    [InlineData("return print{0}", "()")]
    [InlineData("return print{0}", ".a")]
    [InlineData("return print{0}", "(1, 2)")]
    [InlineData("return print{0}", " 'a'")]
    [InlineData("local made, why = load('return {0} 1') error(why)", "1 + ")]
    [InlineData("table.unpack({}, 1, 1e8)", null)]
    [InlineData("string.rep('a', 2^31 - 1)", null)]
    [InlineData("local s = 'ab' while true do s = s .. s end", null)]
    [InlineData("while true do pcall(function() while true do end end) end", null)]
    [InlineData("coroutine.wrap(function() while true do end end)()", null)]
    public void Hostile_scripts_end_with_an_error(string text, string? many)
    {
        var own = new ScriptRuntime { MaxCallMilliseconds = 300 };
        text = many is null ? text : text.Replace("{0}", string.Concat(Enumerable.Repeat(many, 20000)));
        if (text.StartsWith("xpcall")) Assert.Equal(3.0, own.Run(text, "test"));
        else Assert.Throws<ScriptError>(() => own.Run(text, "test"));
        Assert.Equal(3.0, own.Run("return 1 + 2", "test"));
    }

    [Fact]
    public void Long_scripts_of_short_statements_run()
    {
        const string text = "x = (x or 0) + 1 f = function(a) return a.b end y = { 1, 2, { a = x } } if x then print() end ";
        Assert.Equal(3000.0, new ScriptRuntime().Run(string.Concat(Enumerable.Repeat(text, 3000)) + "return x", "test"));
    }

    /// <summary>The timer can begin to watch a long call just when it ends. The next call is then watched from its first step on.</summary>
    [Fact]
    public void A_short_call_after_a_long_one_is_not_disturbed()
    {
        var own = new ScriptRuntime();
        const System.Reflection.BindingFlags inner = System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic;
        var watch = (ScriptWatch)typeof(ScriptRuntime).GetField("watch", inner)!.GetValue(own)!;
        watch.Begin();
        Thread.Sleep(200);
        Assert.Equal(3.0, own.Run("return 1 + 2", "test"));
    }

    /// <summary>An endless listener is stopped once and not called again, so it doesn't block every frame.</summary>
    [Fact]
    public void A_listener_that_had_to_be_stopped_is_not_called_again()
    {
        var own = new ScriptRuntime { MaxCallMilliseconds = 300 };
        own.Run("function listen() while true do end end", "test");
        var listen = own.Globals.Get<Action>("listen")!;
        Assert.Throws<ScriptError>(listen);
        listen();
    }

    [Fact]
    public void Endless_calls_between_game_and_scripts_are_an_error()
    {
        Action? again = null;
        runtime.Globals.Set("again", new Action(() => again!()));
        Run("function round() again() end");
        again = runtime.Globals.Get<Action>("round");
        Assert.Throws<ScriptError>(again!);
        Assert.Equal(3.0, Run("return 1 + 2"));
    }

    [Theory]
    [InlineData("local h = Hero('Li') h:Grow(2) h.level = h.level + 1 return h.name .. h.level", "Li3")]
    [InlineData("return Hero():Say(4) .. Hero():Say('4')", "number 4text 4")]
    [InlineData("return Hero():Join('{0}-{1}', 1, 'a')", "1-a")]
    [InlineData("local h = Hero() local seen = 0 local f = function(l) seen = seen + l end h.Grown.add(f) h:Grow(1) h.Grown.remove(f) h:Grow(5) return '' .. seen", "1")]
    [InlineData("local h = Hero() local n = 0 h.rested.add(function() n = n + 1 end) h.rested() h.rested() return '' .. n", "2")]
    [InlineData("local h = Hero() return h:Same(h.id)", "18446744073709551614")]
    [InlineData("local h = Hero() h.side = Side.Right return '' .. h.side", "2")]
    [InlineData("Hero.Last = Hero('Wu') return Hero.Last.name .. Hero.Count('abc')", "Wu3")]
    [InlineData("return Hero():Make(Hero).name .. 'made'", "made")]
    [InlineData("local even, half = Hero():Split(9) return tostring(even) .. half", "false4")]
    [InlineData("return '' .. Hero():Sum({ 1, 2, 250 })", "253")]
    [InlineData("local h, all = Hero(), '' h.bag:Add(5) for i, v in pairs(h.bag) do all = all .. i .. v end return all .. #h.bag .. h.bag[0]", "03142533")]
    [InlineData("local well, why = pcall(function() Hero():Fall() end) return tostring(well) .. why:match('f%a+$')", "falsefell")]
    [InlineData("local well, why = pcall(error, { code = 7 }) return '' .. why.code", "7")]
    [InlineData("return '' .. string.byte('中')", "20013")]
    [InlineData("return tostring(rawget(_G, 'io') or debug or os.execute or os.getenv or loadfile or dofile or package.loadlib)", "nil")]
    [InlineData("return tostring(pcall(function() return Hero().GetType end))", "false")]
    public void Scripts_use_the_games_classes(string text, string result) => Assert.Equal(result, Run(text));

    [Fact]
    public void The_game_uses_what_scripts_define()
    {
        Run("""
            Model = setmetatable({ Size = 2 }, { __index = { Add = function(self, more) self.Size = self.Size + more return self.Size end } })
            Commands = { [258] = function() return 1 end, [3] = function() return 2 end }
            function Receive(command, bytes, side) got = command .. '/' .. #bytes .. '/' .. bytes[1] .. '/' .. side end
            """);
        var model = runtime.Globals.Get<IModel>("Model")!;
        model.Size = 5;
        Assert.Equal((7, 7), (model.Add(2), model.Size));
        Assert.Equal([(ushort)3, (ushort)258], runtime.Globals.Get<Dictionary<ushort, Func<int>>>("Commands")!.Keys.Order());
        runtime.Globals.Get<Action<ushort, byte[], Side>>("Receive")!(258, [9, 8], Side.Right);
        Assert.Equal("258/2/9/2", runtime.Globals.Get<string>("got"));
        Assert.Null(runtime.Globals.Get<Action>("Missing"));
        Assert.Throws<ScriptError>(() => runtime.Globals.Get<Action>("got"));
    }

    [Fact]
    public void Script_modules_run_once_and_need_plain_names()
    {
        var asked = new List<string>();
        runtime.Loader = name => { asked.Add(name); return name == "manager.Tool" ? "count = (count or 0) + 1 return { n = count }" : null; };
        Assert.Equal(1.0, Run("require 'manager.Tool' return require('manager.Tool').n"));
        foreach (var bad in (string[])["..secret", "a/b", "a'..x..'", ""]) Assert.Throws<ScriptError>(() => runtime.Require(bad));
        Assert.Equal(["manager.Tool"], asked);
        Assert.Equal("{\"list\":[1,2.5],\"none\":null}",
            Run("local json = require 'rapidjson' local read = json.decode('{\"list\":[1,2.5],\"none\":null}') return json.encode(read)"));
    }
}
