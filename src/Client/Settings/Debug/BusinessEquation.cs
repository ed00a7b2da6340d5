/// <summary>Shared by several requests, so that only one of them can run at a time.</summary>
public class BusinessEquationController
{
    public bool busy { get; internal set; }
}

/// <summary>A request with a check before it and callbacks for success and failure.</summary>
public class BusinessEquation(BusinessEquationController controller)
{
    public delegate bool BusinessTestHandler(out int error);

    BusinessTestHandler? test;
    Action<Action<bool, int>>? todo;
    Action? onExpect;
    Action<int>? onOutExpect;

    public BusinessEquation When(BusinessTestHandler check) { test = check; return this; }
    public BusinessEquation Do(Action<Action<bool, int>> action) { todo = action; return this; }
    public BusinessEquation OnExpect(Action succeeded) { onExpect = succeeded; return this; }
    public BusinessEquation OnOutExpect(Action<int> failed) { onOutExpect = failed; return this; }

    public void Invoke()
    {
        if (controller.busy) return;
        int error = 0;
        if (test is not null && !test(out error)) { onOutExpect?.Invoke(error); return; }
        if (todo is null) return;
        controller.busy = true;
        todo(OnResult);
    }

    public void OnResult(bool ok, int error)
    {
        controller.busy = false;
        if (ok) onExpect?.Invoke(); else onOutExpect?.Invoke(error);
    }
}
