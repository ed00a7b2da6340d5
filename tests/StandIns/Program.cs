using System.Reflection;

// What is left to build, counted from the code itself: ./check --standins.

var game = new[] { typeof(StandInAttribute).Assembly, typeof(PracticeWorld.PracticeServer).Assembly };
var types = game.SelectMany(static assembly => assembly.GetTypes()).ToArray();

var callers = new Dictionary<(Module, int), SortedSet<string>>();
foreach (var method in types.SelectMany(Code.Methods))
    foreach (var used in Code.Uses(method).Where(used => game.Contains(used.Module.Assembly)))
        foreach (var key in new[] { Key(used), used.DeclaringType is { } home ? Key(home) : default })
            if (Outermost(method.DeclaringType!) is var caller && caller != Outermost(used.DeclaringType ?? caller))
                (callers.TryGetValue(key, out var all) ? all : callers[key] = []).Add(caller.Name);

var marked = types.Where(static type => !Code.IsMade(type))
    .SelectMany(static type => type.GetMembers(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly).Append(type))
    .Where(static member => member is not Type { IsNested: true } && member.GetCustomAttribute<StandInAttribute>(inherit: false) is not null).Distinct().ToArray();

var handlers = types.Where(static type => type.Name.StartsWith("DTC") && !type.IsAbstract).ToLookup(Waits);
foreach (var feature in marked.Where(static member => !IsHandler(member)).GroupBy(static member => member.GetCustomAttribute<StandInAttribute>(false)!.WaitsFor).OrderBy(static one => one.Key))
{
    Console.WriteLine($"\n{feature.Key}");
    foreach (var member in feature.OrderBy(Name)) Console.WriteLine($"  {Name(member)}{Callers(member)}");
}

Console.WriteLine("\nServer messages that nobody handles yet");
foreach (var feature in handlers.Where(static one => one.Key is not null).OrderBy(static one => one.Key))
    Console.WriteLine($"  {feature.Key}: {string.Join(' ', feature.Select(static type => type.Name).Order())}");

var tables = TableList.All.Where(static table => TableClass.Find(table) is null).ToArray();
Console.WriteLine($"\nTables without a class\n  {string.Join(' ', tables.Order())}");

// What reads like finished code but says nothing: mark it, or give it a body.
var silent = types.Where(static type => !Code.IsMade(type) && type.GetCustomAttribute<StandInAttribute>(false) is null && !type.Name.StartsWith("DTC")).SelectMany(Code.Methods)
    .Where(method => Code.SaysNothing(method) && !Code.IsMade(method) && !IsHook(method) && !marked.Contains(method) && !marked.Contains(PropertyOf(method)!)).ToArray();
if (args is ["--silent"])
    foreach (var method in silent.OrderBy(static method => Name(method))) Console.WriteLine($"  {Name(method)}{Callers(method)}");

int messages = handlers.Where(static one => one.Key is not null).Sum(static one => one.Count());
Console.WriteLine($"\n{marked.Count(static member => !IsHandler(member))} stand-ins, {messages} messages, {tables.Length} tables; {silent.Length} methods without a mark say nothing (--silent)");

static (Module, int) Key(MemberInfo member) => (member.Module, member.MetadataToken);
static Type Outermost(Type type) { while (type.DeclaringType is { } home) type = home; return type; }
static string Name(MemberInfo member) => member is Type type ? type.Name : $"{member.DeclaringType!.Name}.{member.Name}";
static bool IsHandler(MemberInfo member) => (member as Type ?? member.DeclaringType)!.Name.StartsWith("DTC");

// What a message waits for; nothing where its handler works.
static string? Waits(Type type) =>
    type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly).FirstOrDefault(static one => one.Name == "Done") is not { } done ? null
    : done.GetCustomAttribute<StandInAttribute>()?.WaitsFor ?? (Code.SaysNothing(done) ? "without a mark" : null);

// A base class says nothing where others may speak, an override declines, an interface asks for more than one needs.
static bool IsHook(MethodBase method) => method.IsVirtual || method.DeclaringType is { IsInterface: true };

static PropertyInfo? PropertyOf(MethodBase method) => method.IsSpecialName && method.Name[3..4] == "_"
    ? method.DeclaringType!.GetProperty(method.Name[4..], BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly) : null;

string Callers(MemberInfo member)
{
    var asked = new SortedSet<string>();
    foreach (var one in member is PropertyInfo property ? property.GetAccessors(true) : new[] { member }) asked.UnionWith(callers.GetValueOrDefault(Key(one)) ?? []);
    return asked.Count == 0 ? "" : $"  <- {string.Join(' ', asked)}";
}
