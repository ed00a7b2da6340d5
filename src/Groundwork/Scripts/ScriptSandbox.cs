using System.Text.RegularExpressions;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// The part of Lua's standard library that scripts can use: everything except access to files, programs and the interpreter itself. Also adds
/// functions that the interpreter lacks.
/// </summary>
public static partial class ScriptSandbox
{
    internal const CoreModules Modules = CoreModules.GlobalConsts | CoreModules.TableIterators | CoreModules.Metatables | CoreModules.String |
        CoreModules.Table | CoreModules.Basic | CoreModules.Math | CoreModules.Bit32 | CoreModules.Coroutine | CoreModules.ErrorHandling |
        CoreModules.LoadMethods | CoreModules.OS_Time;

    internal const string ErrorValueMarker = "\u0001";

    // The interpreter only supports strings as error values. Other values are stored here, and a marker is thrown in their place.
    const string Prelude = """
        local required, class, randomInt, randomFraction, compiled = ...
        require, package = required, { loaded = {} }
        function load(chunk, name, _, environment)
            if type(chunk) == "function" then
                local pieces, piece = {}, chunk()
                while piece and piece ~= "" do pieces[#pieces + 1], piece = piece, chunk() end
                chunk = table.concat(pieces)
            end
            local well, made = pcall(compiled, chunk, name, environment)
            if well then return made end
            return nil, made
        end
        loadstring = load

        local repeated, longest = string.rep, 32 * 1024 * 1024
        function string.rep(text, times, between)
            local size = #text + (between and #between or 0)
            if times * size > longest then error("the text would be too long") end
            return repeated(text, times, between)
        end

        local unpacked, most = table.unpack, 100000
        function table.unpack(list, from, to)
            if (to or #list) - (from or 1) >= most then error("too many results to unpack") end
            return unpacked(list, from, to)
        end
        unpack = table.unpack
        string.byte = string.unicode
        string.dump, loadfile, loadfilesafe, loadsafe, dofile, _MOONSHARP, __require_clr_impl = nil

        function math.random(from, to)
            if not from then return randomFraction() end
            if not to then from, to = 1, from end
            return randomInt(from, to + 1)
        end

        local sign, raise, guard, held = "\1", error, pcall, nil
        local function caught(failure)
            if type(failure) == "string" and failure:find(sign, 1, true) then failure, held = held, nil end
            return failure
        end
        local function opened(well, first, ...)
            if well then return true, first, ... end
            return false, caught(first)
        end
        function error(value, level)
            if type(value) == "string" then return raise(value, level) end
            held = value
            return raise(sign .. tostring(value), level)
        end
        function pcall(act, ...) return opened(guard(act, ...)) end
        -- The interpreter's own would call a failing handler for the handler's failure, and so on.
        local function answered(handler, well, ...)
            if well then return true, ... end
            local _, answer = pcall(handler, ...)
            return false, answer
        end
        function xpcall(act, handler, ...) return answered(handler, pcall(act, ...)) end

        setmetatable(_G, { __index = function(globals, name)
            local found = type(name) == "string" and class(name) or nil
            if found ~= nil then rawset(globals, name, found) end
            return found
        end })
        """;

    [GeneratedRegex(@"^[A-Za-z0-9_]+(\.[A-Za-z0-9_]+)*\z")]
    private static partial Regex ModuleName();

    /// <summary>Module names become part of paths and scripts, so only letters, digits, "_" and single dots are allowed.</summary>
    public static bool IsValidModuleName(string module) => ModuleName().IsMatch(module);

    /// <summary>Digests of the downloaded packs whose scripts may run, from a signed list.</summary>
    public static HashSet<string> TrustedPacks { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>
    /// True if the scripts in a pack may run: always for packs installed with the game, and for downloaded ones only if their digest is known.
    /// </summary>
    /// <param name="installedCopy">The installed copy of the pack, if there is one. Phones copy all installed packs to the download folder.</param>
    public static bool MayRun(string pack, string installedCopy) => IsBelow(pack, StoreRoots.Streaming) || IsBelow(pack, StoreRoots.Assets)
        || File.Exists(pack) && SafeFiles.Md5(pack) is var digest
            && (TrustedPacks.Contains(digest) || File.Exists(installedCopy) && SafeFiles.Md5(installedCopy) == digest);

    static bool IsBelow(string path, string folder) =>
        Path.GetFullPath(path).StartsWith(Path.TrimEndingDirectorySeparator(folder) + Path.DirectorySeparatorChar, StringComparison.Ordinal);

    internal static void Install(ScriptRuntime runtime, Script script)
    {
        LimitDepth(runtime, script.Globals);
        script.Call(script.LoadString(Prelude, null, "library"),
            CreateFunction(arguments => runtime.LoadModule(arguments.AsType(0, "require", DataType.String).String)),
            CreateFunction(arguments => runtime.Classes(arguments[0].String) is { } type ? ScriptClass.GetStatic(runtime, type) : DynValue.Nil),
            CreateFunction(arguments => DynValue.NewNumber(Chance.Int(arguments.AsInt(0, "random"), arguments.AsInt(1, "random")))),
            CreateFunction(_ => DynValue.NewNumber(Chance.Int(0, int.MaxValue) / (double)int.MaxValue)),
            CreateFunction(arguments => runtime.Load(arguments.AsType(0, "load", DataType.String).String,
                arguments[1].CastToString() ?? "chunk", arguments[2].Type == DataType.Table ? arguments[2].Table : null)));
    }

    /// <summary>
    /// Library functions can call back into a script, and each call uses stack space of the thread. A stack overflow would end the program, so
    /// the depth of calls is limited.
    /// </summary>
    static void LimitDepth(ScriptRuntime runtime, Table library)
    {
        foreach (var (name, value) in library.Pairs.Select(pair => (pair.Key, pair.Value)).ToArray())
            if (value.Type == DataType.Table && value.Table != library) LimitDepth(runtime, value.Table);
            else library.Set(name, WithDepthLimit(runtime, value));
    }

    static DynValue WithDepthLimit(ScriptRuntime runtime, DynValue function)
    {
        if (function is not { Type: DataType.ClrFunction, Callback: var original }) return function;
        return DynValue.NewCallback(new CallbackFunction((context, arguments) =>
        {
            runtime.EnterCall();
            // The function that creates a coroutine returns another function, which also needs the limit.
            try { return WithDepthLimit(runtime, original.ClrCallback(context, arguments)); }
            finally { runtime.LeaveCall(); }
        }, original.Name) { AdditionalData = original.AdditionalData });
    }

    static DynValue CreateFunction(Func<CallbackArguments, DynValue> function) => DynValue.NewCallback((_, arguments) => function(arguments));
}
