using System.Reflection;

namespace Vexal.UI;

/// <summary>
/// Leads the player from window to window: closes what is open, opens the window that he wants to see, and brings the others
/// back when he closes it. A jump out of a window that a jump has opened begins a further phase; they end one by one.
/// </summary>
public partial class WindowJumpMgr : Singleton<WindowJumpMgr>
{
    static readonly ILookup<JumpUIType, JumpRule> rules = (
        from type in ClassNames.Below(typeof(JumpRule))
        where !type.IsAbstract
        let rule = (JumpRule)Activator.CreateInstance(type, nonPublic: true)!
        from jump in type.GetCustomAttribute<JumpsAttribute>()?.Jumps ?? []
        select (jump, rule)).ToLookup(one => one.jump, one => one.rule);

    public WindowJumpMgr()
    {
        WindowCenter.Instance.jumpWindowCloseEvent += CloseWindow;
        StageLoad.Instance.onStartStageLoadingEvent += ClearCurRecord;
        GlobalTimeEvent.Instance.secondEvent += SecondRefresh;
    }

    public void WindowJumpTo(JumpUIType jumpType)
    {
        if (WindowSearchConfig.Get((int)jumpType) is not { } row) return;
        var jump = new Jump(jumpType, row);
        try
        {
            if (!IsFunctionOpen(row.Lv) || !rules[jumpType].All(rule => rule.Allows(jump))) return;
            DebugEx.Log("WindowJumpTo" + jumpType);
            foreach (var rule in rules[jumpType]) rule.Prepare(jump);
        }
        catch (Exception failure) { LogBook.Exception(failure, "WindowJumpTo " + jumpType); return; }
        if (jump.Window is { } window) SetJumpLogic(window, jump.Type, jump.Tab, sync: true);
        else if (JumpWindows.Of(jumpType) is null) GiveUp(jumpType);
    }

    void GiveUp(JumpUIType jumpType)
    {
        DebugEx.LogError("未添加此跳转界面：" + jumpType);
        phases.Clear();
    }

    /// <summary>A jump to a window that has no place in the table.</summary>
    public void WindowJumpToEx(string winName, int openType, int funcID, int functionOrder, bool sync)
    {
        if (IsFunctionOpen(funcID)) SetJumpLogic(winName, openType, functionOrder, sync);
    }

    /// <summary>Tells the player when it is not; 0 stands for no function.</summary>
    internal static bool IsFunctionOpen(int function)
    {
        if (function == 0 || FuncOpen.Instance.IsFuncOpen(function)) return true;
        FuncOpen.Instance.ProcessorFuncErrorTip(function);
        return false;
    }

    /// <summary>The kind of recipes behind a tab of the composition window.</summary>
    public static int TableIndexToComposeFuncType(int tableIndex) => tableIndex switch { 0 => 5, 3 => 4, 4 => 7, _ => tableIndex };
}
