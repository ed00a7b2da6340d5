using System.Reflection;

namespace Vexal.UI;

/// <summary>
/// Takes the player to a window: closes the others, opens the target, and restores them when the target closes. If that window starts a jump as
/// well, both are undone one after the other.
/// </summary>
public partial class WindowJumpMgr : Singleton<WindowJumpMgr>
{
    static readonly ILookup<JumpUIType, JumpRule> rules = (
        from type in ClassNames.FindSubclasses(typeof(JumpRule))
        where !type.IsAbstract
        let rule = (JumpRule)Activator.CreateInstance(type, nonPublic: true)!
        from jump in type.GetCustomAttribute<JumpsAttribute>()?.Targets ?? []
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
            if (!IsFunctionOpen(row.Lv) || !rules[jumpType].All(rule => rule.CanJump(jump))) return;
            DebugEx.Log("WindowJumpTo" + jumpType);
            foreach (var rule in rules[jumpType]) rule.Prepare(jump);
        }
        catch (Exception failure) { LogBook.Exception(failure, "WindowJumpTo " + jumpType); return; }
        if (jump.Window is { } window)
        {
            if (IsTabOpen(window, jump.Tab)) SetJumpLogic(window, jump.Type, jump.Tab, sync: true);
        }
        else if (JumpWindows.Find(jumpType) is null) ReportUnknownJump(jumpType);
    }

    void ReportUnknownJump(JumpUIType jumpType)
    {
        DebugEx.LogError("未添加此跳转界面：" + jumpType);
        steps.Clear();
    }

    /// <summary>False if the tab belongs to a function that is not open yet. The window would show another tab.</summary>
    static bool IsTabOpen(string window, int order) =>
        WindowConfig.GetWindowFunctionInfos(window)?.Find(tab => tab.order == order) is not { functionId: > 0 and var function }
            || IsFunctionOpen(function);

    /// <summary>Jumps to a window that has no row in the table.</summary>
    public void WindowJumpToEx(string winName, int openType, int funcID, int functionOrder, bool sync)
    {
        if (IsFunctionOpen(funcID)) SetJumpLogic(winName, openType, functionOrder, sync);
    }

    /// <summary>Returns true if the function is open for the hero, or if it is 0 (none). Otherwise shows the reason.</summary>
    internal static bool IsFunctionOpen(int function)
    {
        if (function == 0 || FuncOpen.Instance.IsFuncOpen(function)) return true;
        FuncOpen.Instance.ProcessorFuncErrorTip(function);
        return false;
    }

    /// <summary>Converts a tab of the crafting window to its type of recipe.</summary>
    public static int TableIndexToComposeFuncType(int tableIndex) => tableIndex switch { 0 => 5, 3 => 4, 4 => 7, _ => tableIndex };
}
