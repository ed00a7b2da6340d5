using System.Reflection;
using System.Text;
using HarmonyLib;
using MoonSharp.Interpreter;

namespace Groundwork;

/// <summary>
/// Replaces methods of the game with functions from signed patch files. A patch is a script that calls <c>patch("Class", "Method", { "int",
/// "string" }, function(self, a, b) ... end)</c>; for static methods there is no self. Patches must be applied before the features start, because
/// they have no effect on callers into which the runtime has already inlined the method.
/// </summary>
public static class MethodPatches
{
    static readonly Harmony harmony = new("game.patches");
    static readonly Dictionary<MethodBase, DynValue> replacements = [];
    static ScriptRuntime? defaultRuntime;
    static readonly Dictionary<string, Type> shortNames = new()
    {
        ["bool"] = typeof(bool), ["byte"] = typeof(byte), ["short"] = typeof(short), ["ushort"] = typeof(ushort), ["int"] = typeof(int), ["uint"] = typeof(uint),
        ["long"] = typeof(long), ["ulong"] = typeof(ulong), ["float"] = typeof(float), ["double"] = typeof(double), ["string"] = typeof(string), ["object"] = typeof(object),
    };

    /// <summary>The public key with which patches must be signed. Without a key no patch is applied.</summary>
    public static string PublicKey { get; set; } = "";

    /// <summary>Returns the runtime of the game's scripts, so that patches can use the same globals.</summary>
    public static Func<ScriptRuntime> GetScriptRuntime { get; set; } = static () => defaultRuntime ??= new();

    /// <summary>Applies a patch file. If it isn't signed or fails, that is logged.</summary>
    /// <param name="close">True to close the stream afterwards.</param> <param name="isTrusted">True if the patch is trusted without a signature,
    /// because it came over HTTPS.</param> <returns>True if the whole patch was applied.</returns>
    public static bool Load(Stream patch, bool close, bool isTrusted = false)
    {
        try
        {
            var bytes = new MemoryStream();
            patch.CopyTo(bytes);
            var content = bytes.GetBuffer().AsSpan(0, (int)bytes.Length);
            if ((isTrusted ? PatchSignature.RemoveSignature(Encoding.UTF8.GetString(content))
                : PatchSignature.Verify(content, PublicKey)) is not { } text)
            {
                LogBook.Error("Patch not applied: it is not signed with the key of this game");
                return false;
            }
            var runtime = GetScriptRuntime();
            using var environment = runtime.NewEnvironment();
            environment.Table["patch"] = DynValue.NewCallback((_, args) => Apply(args));
            runtime.Run(text, "patch", environment);
            return true;
        }
        catch (Exception failure)
        {
            LogBook.Exception(failure, "Patch not applied");
            return false;
        }
        finally { if (close) patch.Dispose(); }
    }

    static DynValue Apply(CallbackArguments args)
    {
        var (name, method) = (args.AsType(0, "patch", DataType.String).String, args.AsType(1, "patch", DataType.String).String);
        var parameterTypes = args.AsType(2, "patch", DataType.Table).Table.Values.Select(kind => FindType(kind.String)).ToArray();
        var replacement = args.AsType(3, "patch", DataType.Function);
        var type = ClassNames.Find(name) ?? throw new ScriptRuntimeException($"There is no class '{name}'");
        // Methods of the engine can't be patched, because the engine itself runs the patches.
        if (type.Assembly == typeof(MethodPatches).Assembly) throw new ScriptRuntimeException($"'{name}' cannot be patched");
        var target = type.GetMethod(method,
            BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, parameterTypes)
            ?? throw new ScriptRuntimeException($"{name} has no method {method}({string.Join(", ", parameterTypes.Select(kind => kind.Name))})");
        bool first = !replacements.ContainsKey(target);
        replacements[target] = replacement;
        if (first) harmony.Patch(target, prefix: new HarmonyMethod(GetPrefix(target.ReturnType)));
        LogBook.Info("Patched: {0}.{1}", name, method);
        return DynValue.Nil;
    }

    static Type FindType(string name) =>
        shortNames.GetValueOrDefault(name) ?? ClassNames.Find(name) ?? throw new ScriptRuntimeException($"There is no class '{name}'");

    static MethodInfo GetPrefix(Type result) => result == typeof(void)
        ? typeof(MethodPatches).GetMethod(nameof(RunReplacement), BindingFlags.Static | BindingFlags.NonPublic)!
        : typeof(ReplacementWithResult<>).MakeGenericType(result).GetMethod("Answer", BindingFlags.Static | BindingFlags.NonPublic)!;

    // Harmony prefixes: the parameter names decide what is passed in, and returning false skips the original method.
    static bool RunReplacement(MethodBase __originalMethod, object? __instance, object?[] __args)
    {
        Call(__originalMethod, __instance, __args);
        return false;
    }

    static class ReplacementWithResult<T>
    {
        static bool Answer(MethodBase __originalMethod, object? __instance, object?[] __args, ref T? __result)
        {
            __result = (T?)ScriptInterfaces.ConvertResult(GetScriptRuntime(), Call(__originalMethod, __instance, __args), typeof(T));
            return false;
        }
    }

    static DynValue Call(MethodBase method, object? self, object?[] inputs) =>
        GetScriptRuntime().Call(replacements[method], ScriptValues.From(GetScriptRuntime(), method.IsStatic ? inputs : [self, .. inputs]));
}
