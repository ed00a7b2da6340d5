using System.Reflection;

namespace Client.Tests;

/// <summary>Lists what is left to build, counted from the code itself. Run by <c>./check --standins</c>.</summary>
static class LeftToBuild
{
    const BindingFlags AllMembers =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    static readonly Assembly[] game = [typeof(StandInAttribute).Assembly, typeof(PracticeWorld.PracticeServer).Assembly];
    static readonly Type[] types =
        [.. game.SelectMany(static assembly => assembly.GetTypes()).Where(static type => !Instructions.IsCompilerGenerated(type))];
    static readonly Dictionary<(Module, int), SortedSet<string>> callers = [];

    /// <summary>Lists all unfinished code, or only the code for features whose folder contains one of these words.</summary>
    public static void List(bool silent, params string[] words)
    {
        FindCallers();
        bool Asked(string? feature) => words.Length == 0 || words.Any(word => feature?.Contains(word, StringComparison.OrdinalIgnoreCase) == true);
        var marked = types.SelectMany(static type => type.GetMembers(AllMembers).Where(static member => member is not Type).Append(type))
            .Where(member => !IsHandler(member) && GetMissingFeature(member) is { } feature && Asked(feature)).ToArray();
        foreach (var feature in marked.GroupBy(GetMissingFeature).OrderBy(static one => one.Key)) Print(feature.Key!, feature);

        var messages = types.Where(static type => IsHandler(type) && !type.IsAbstract).ToLookup(GetFeatureMissingForHandler)
            .Where(one => one.Key is not null && Asked(one.Key)).ToArray();
        Console.WriteLine("\nServer messages that nobody handles yet");
        foreach (var feature in messages.OrderBy(static one => one.Key))
            Console.WriteLine($"  {feature.Key}: {string.Join(' ', feature.Select(static type => type.Name).Order())}");

        var tables = TableList.All.Where(static table => TableClass.Find(table) is null).Order().ToArray();
        Console.WriteLine($"\nTables without a class\n  {string.Join(' ', tables)}");

        var links = Enum.GetValues<RichTextEventEnum>().Where(static link => !RichTextMgr.HasHandler(link)).ToArray();
        Console.WriteLine($"\nLinks in texts that nobody answers yet\n  {string.Join(' ', links)}");

        var mute = types.Where(static type => !IsHandler(type) && GetMissingFeature(type) is null).SelectMany(Instructions.Methods)
            .Where(static method => Instructions.HasNoEffect(method) && !Instructions.IsCompilerGenerated(method) && !IsHook(method)
            && GetMissingFeature(method) is null && GetMissingFeature(OwnerOf(method)) is null).ToArray();
        if (silent) Print("Does nothing or always answers the same, and bears no mark", mute);
        Console.WriteLine($"\n{marked.Length} stand-ins, {messages.Sum(static one => one.Count())} messages, {tables.Length} tables, {links.Length} links; {mute.Length} methods without a mark say nothing (--silent lists them)");
    }

    static void Print(string title, IEnumerable<MemberInfo> members)
    {
        Console.WriteLine($"\n{title}");
        foreach (var member in members.OrderBy(Name, StringComparer.Ordinal)) Console.WriteLine($"  {Name(member)}{Callers(member)}");
    }

    static void FindCallers()
    {
        foreach (var method in game.SelectMany(static assembly => assembly.GetTypes()).SelectMany(Instructions.Methods))
            foreach (var used in Instructions.GetUsedMembers(method).Where(static used => game.Contains(used.Module.Assembly)))
            {
                var caller = Outermost(method.DeclaringType!);
                if (caller == Outermost(used as Type ?? used.DeclaringType!)) continue;
                AddCaller(used, caller);
                if (used.DeclaringType is { } home) AddCaller(home, caller);
            }

        static void AddCaller(MemberInfo used, Type caller)
        {
            var key = (used.Module, used.MetadataToken);
            (callers.TryGetValue(key, out var all) ? all : callers[key] = []).Add(caller.Name);
        }
    }

    static string Callers(MemberInfo member)
    {
        var asked = AccessorsOf(member).SelectMany(static one => callers.GetValueOrDefault((one.Module, one.MetadataToken)) ?? []).Distinct();
        return string.Join(' ', asked) is { Length: > 0 } names ? $"  <- {names}" : "";
    }

    static IEnumerable<MemberInfo> AccessorsOf(MemberInfo member) => member switch
    {
        PropertyInfo property => property.GetAccessors(true),
        EventInfo eventInfo => [eventInfo.AddMethod!],
        _ => [member],
    };

    /// <summary>The unfinished feature that a record's handler needs, or null if the handler works.</summary>
    static string? GetFeatureMissingForHandler(Type type) =>
        type.GetMethods(AllMembers).FirstOrDefault(static one => one.Name == "Done") is not { } done ? null : GetMissingFeature(done)
            ?? (Instructions.HasNoEffect(done) ? "without a mark" : null);

    static string? GetMissingFeature(MemberInfo? member) => member?.GetCustomAttribute<StandInAttribute>(inherit: false)?.Feature;
    static Type Outermost(Type type) { while (type.DeclaringType is { } home) type = home; return type; }
    static string Name(MemberInfo member) => member is Type type ? type.Name : $"{member.DeclaringType!.Name}.{member.Name}";
    static bool IsHandler(MemberInfo member) => (member as Type ?? member.DeclaringType)!.Name.StartsWith("DTC");
    /// <summary>A virtual method may be empty because subclasses override it, and a class may not need every method of an interface.</summary>
    static bool IsHook(MethodBase method) => method.IsVirtual || method.DeclaringType is { IsInterface: true };
    /// <summary>The property or event that an accessor belongs to.</summary>
    static MemberInfo? OwnerOf(MethodBase method) => !method.IsSpecialName || method.Name.IndexOf('_') is not (> 0 and var cut) ? null
        : method.DeclaringType!.GetProperty(method.Name[(cut + 1)..], AllMembers)
            ?? (MemberInfo?)method.DeclaringType.GetEvent(method.Name[(cut + 1)..], AllMembers);
}
