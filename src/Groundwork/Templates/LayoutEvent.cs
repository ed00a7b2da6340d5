using System.Reflection;

namespace Groundwork;

/// <summary>A method call that a layout assigns to an event. The argument is a fixed value or that of the event.</summary>
public sealed class LayoutCall(Component target, string method, string? value = null)
{
    MethodInfo? found;

    public Component Target => target;
    public string Method => method;
    /// <summary>True if the component has a method of this name.</summary>
    internal bool MethodExists => (found ??= Find(null)) is not null;

    public void Run(object? eventValue)
    {
        if (target.IsDestroyed) return;
        found ??= Find(eventValue);
        if (found is null) { LogBook.Error("{0} has no method {1} for its event", target.GetType().Name, method); return; }
        var parameters = found.GetParameters();
        object? argument = parameters.Length == 0 ? null : value is null ? eventValue : ValueText.Read(parameters[0].ParameterType, value);
        found.Invoke(target, BindingFlags.DoNotWrapExceptions, null, parameters.Length == 0 ? [] : [argument], null);
    }

    /// <summary>Finds an overload that accepts the argument, or one without parameters.</summary>
    MethodInfo? Find(object? eventValue)
    {
        MethodInfo? withoutParameters = null;
        for (var type = target.GetType(); type is not null && type != typeof(object); type = type.BaseType)
            foreach (var methodInfo in type.GetMethods(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (methodInfo.Name != method) continue;
                var parameters = methodInfo.GetParameters();
                if (parameters.Length == 0) withoutParameters ??= methodInfo;
                else if (parameters.Length == 1 && (value is not null || parameters[0].ParameterType.IsInstanceOfType(eventValue))) return methodInfo;
            }
        return withoutParameters;
    }

    internal LayoutCall CopyFor(Func<object?, object?> findCopy) => new((Component)findCopy(target)!, method, value);
}

/// <summary>The listeners of an event that come from a layout. They are copied with the object.</summary>
public abstract class LayoutEvent
{
    List<LayoutCall>? calls;

    public int CallCount => calls?.Count ?? 0;
    public void Store(LayoutCall call) => (calls ??= []).Add(call);

    protected void RunCalls(object? eventValue)
    {
        if (calls is null) return;
        foreach (var call in calls.ToArray()) call.Run(eventValue);
    }

    /// <summary>Copies the calls of another event. They refer to the corresponding components of the copied object.</summary>
    internal void CopyFrom(LayoutEvent source, Func<object?, object?> findCopy) =>
        calls = source.calls?.ConvertAll(call => call.CopyFor(findCopy));
}
