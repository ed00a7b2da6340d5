/*
 * Calls the listeners of a delegate one at a time, so that an exception from one goes to the log
 * under that listener's class and method name and the rest still run. The Change methods build on
 * this: they compare, store the new value and only then raise. A null delegate has no listeners
 * and does nothing.
 */
namespace Groundwork;

/// <summary>Raises events. If a listener throws, that is logged and the others are still called.</summary>
public static class Signals
{
    public static void RaiseEach(Action? listeners)
    {
        // Delegates are immutable, so a listener that is unsubscribed by an earlier one during
        // this loop is still called in this round.
        foreach (var one in Delegate.EnumerateInvocationList(listeners)) try { one(); } catch (Exception failure) { Report(failure, one); }
    }

    public static void RaiseEach<T>(Action<T>? listeners, T value)
    {
        foreach (var one in Delegate.EnumerateInvocationList(listeners)) try { one(value); } catch (Exception failure) { Report(failure, one); }
    }

    public static void RaiseEach<T, U>(Action<T, U>? listeners, T first, U second)
    {
        foreach (var one in Delegate.EnumerateInvocationList(listeners)) try { one(first, second); } catch (Exception failure) { Report(failure, one); }
    }

    public static void RaiseEach<T, U, V>(Action<T, U, V>? listeners, T first, U second, V third)
    {
        foreach (var one in Delegate.EnumerateInvocationList(listeners)) try { one(first, second, third); } catch (Exception failure) { Report(failure, one); }
    }

    public static void RaiseEach<T, U, V, W>(Action<T, U, V, W>? listeners, T first, U second, V third, W fourth)
    {
        foreach (var one in Delegate.EnumerateInvocationList(listeners)) try { one(first, second, third, fourth); } catch (Exception failure) { Report(failure, one); }
    }

    /// <summary>Sets the field and calls the listeners if the value has changed.</summary>
    public static void Change<T>(ref T field, T value, Action<T>? listeners)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        // Stored before the listeners run, so they read the new value, and a listener that sets
        // the same value again stops at the comparison instead of recursing.
        field = value;
        RaiseEach(listeners, value);
    }

    /// <inheritdoc cref="Change{T}(ref T, T, Action{T}?)"/>
    public static void Change<T>(ref T field, T value, Action? listeners)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        RaiseEach(listeners);
    }

    static void Report(Exception failure, Delegate one) => LogBook.Exception(failure, $"{one.Method.DeclaringType?.Name}.{one.Method.Name}");
}
