using System.Reflection;
using System.Text;
using HarmonyLib;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// Replaces methods of the game by functions of signed patch files, each of them a script that calls
/// <c>patch("Class", "Method", { "int", "string" }, function(self, a, b) ... end)</c>; static methods have no self.
/// To be applied before the features run: a method that the runtime has already built into its callers stays as it was.
/// </summary>
public static class MethodPatches
{
    static readonly Harmony harmony = new("game.patches");
    static readonly Dictionary<MethodBase, DynValue> answers = [];
    static ScriptRuntime? own;
    static readonly Dictionary<string, Type> shortNames = new()
    {
        ["bool"] = typeof(bool), ["byte"] = typeof(byte), ["short"] = typeof(short), ["ushort"] = typeof(ushort), ["int"] = typeof(int), ["uint"] = typeof(uint),
        ["long"] = typeof(long), ["ulong"] = typeof(ulong), ["float"] = typeof(float), ["double"] = typeof(double), ["string"] = typeof(string), ["object"] = typeof(object),
    };

    /// <summary>Whose patches are applied; without a key nobody's.</summary>
    public static string PublicKey { get; set; } = "";

    /// <summary>Gives the runtime of the game's scripts, so that patches see what these see.</summary>
    public static Func<ScriptRuntime> Scripts { get; set; } = static () => own ??= new();

    /// <summary>Applies a patch file. One that is not signed or fails costs a line in the log, and the next can come.</summary>
    /// <param name="close">Closes the file afterwards.</param>
    /// <param name="safe">Somebody vouches for it already: it came, as it is, over a connection that nobody else can write on.</param>
    /// <returns>Whether all of it was applied.</returns>
    public static bool Load(Stream patch, bool close, bool safe = false)
    {
        try
        {
            var bytes = new MemoryStream();
            patch.CopyTo(bytes);
            var content = bytes.GetBuffer().AsSpan(0, (int)bytes.Length);
            if ((safe ? PatchSignature.Strip(Encoding.UTF8.GetString(content)) : PatchSignature.Open(content, PublicKey)) is not { } text)
            {
                LogBook.Error("Patch not applied: it is not signed with the key of this game");
                return false;
            }
            var runtime = Scripts();
            using var place = runtime.NewEnvironment();
            place.Table["patch"] = DynValue.NewCallback((_, given) => Apply(given));
            runtime.Run(text, "patch", place);
            return true;
        }
        catch (Exception failure)
        {
            LogBook.Exception(failure, "Patch not applied");
            return false;
        }
        finally { if (close) patch.Dispose(); }
    }

    static DynValue Apply(CallbackArguments given)
    {
        var (name, method) = (given.AsType(0, "patch", DataType.String).String, given.AsType(1, "patch", DataType.String).String);
        var kinds = given.AsType(2, "patch", DataType.Table).Table.Values.Select(kind => KindOf(kind.String)).ToArray();
        var answer = given.AsType(3, "patch", DataType.Function);
        var type = ClassNames.Find(name) ?? throw new ScriptRuntimeException($"There is no class '{name}'");
        // The layer itself runs the patches; replacing its methods could take the ground from under them.
        if (type.Assembly == typeof(MethodPatches).Assembly) throw new ScriptRuntimeException($"'{name}' cannot be patched");
        var target = type.GetMethod(method, BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, kinds)
            ?? throw new ScriptRuntimeException($"{name} has no method {method}({string.Join(", ", kinds.Select(kind => kind.Name))})");
        bool first = !answers.ContainsKey(target);
        answers[target] = answer;
        if (first) harmony.Patch(target, prefix: new HarmonyMethod(PrefixFor(target.ReturnType)));
        LogBook.Info("Patched: {0}.{1}", name, method);
        return DynValue.Nil;
    }

    static Type KindOf(string name) => shortNames.GetValueOrDefault(name) ?? ClassNames.Find(name) ?? throw new ScriptRuntimeException($"There is no class '{name}'");

    static MethodInfo PrefixFor(Type result) => result == typeof(void)
        ? typeof(MethodPatches).GetMethod(nameof(Act), BindingFlags.Static | BindingFlags.NonPublic)!
        : typeof(Answering<>).MakeGenericType(result).GetMethod("Answer", BindingFlags.Static | BindingFlags.NonPublic)!;

    // Prefixes: the names of their parameters tell what is handed in, and false keeps the method itself from running.
    static bool Act(MethodBase __originalMethod, object? __instance, object?[] __args)
    {
        Call(__originalMethod, __instance, __args);
        return false;
    }

    static class Answering<T>
    {
        static bool Answer(MethodBase __originalMethod, object? __instance, object?[] __args, ref T? __result)
        {
            __result = (T?)ScriptInterfaces.Converted(Scripts(), Call(__originalMethod, __instance, __args), typeof(T));
            return false;
        }
    }

    static DynValue Call(MethodBase method, object? self, object?[] inputs) =>
        Scripts().Call(answers[method], ScriptValues.From(Scripts(), method.IsStatic ? inputs : [self, .. inputs]));
}
