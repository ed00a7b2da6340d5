namespace Vexal.UI;

public partial class WindowCenter
{
    UIRoot? m_UIRoot;
    WindowAsyncLoad? m_AnyncLoad;

    /// <summary>The root object of the interface, created on first access.</summary>
    public UIRoot uiRoot
    {
        get
        {
            if (m_UIRoot.IfAlive() is { } made) return made;
            var root = BuiltInLoader.LoadPrefab("UIRoot")?.Copy() ?? new TreeObject("UIRoot");
            root.Name = "UIRoot";
            root.Active = true;
            m_UIRoot = root.GetOrAdd<UIRoot>();
            root.KeepBetweenScenes();
            return m_UIRoot;
        }
    }

    public WindowAsyncLoad asyncLoad
    {
        get
        {
            if (m_AnyncLoad.IfAlive() is { } made) return made;
            var holder = new TreeObject("WindowAnyncLoad");
            holder.KeepBetweenScenes();
            return m_AnyncLoad = holder.Add<WindowAsyncLoad>();
        }
    }

    void ExecuteFirstOpen(OpenCommand command) => GetWindowPrefab(command, (ok, template) =>
    {
        if (!ok)
        {
            LogBook.Info("There is no window {0}", command.name);
            return;
        }
        CreateWindowInstance(command, template!);
        if (TryGetWindow(command.name, out var window) && window.windowState == Window.WindowState.Closed) OpenWith(window, command);
    });

    static void GetWindowPrefab(OpenCommand command, Action<bool, TreeObject?> callBack)
    {
        if (!command.sync) { Instance.asyncLoad.PushTask(new(command.name, (_, asset) => callBack(asset is TreeObject, asset as TreeObject))); return; }
        var template = command.fromBuiltIn ? BuiltInLoader.LoadPrefab(command.name) : UILoader.LoadWindow(command.name);
        callBack(template != null, template);
    }

    void CreateWindowInstance(OpenCommand command, TreeObject template)
    {
        if (TryGetWindow(command.name, out _)) return;
        template.Active = false;
        var instance = template.Copy();
        if (command.fromBuiltIn) BuiltInLoader.UnLoadPrefab(command.name); else UILoader.UnLoadWindowAsset(command.name);
        instance.Name = command.name;
        if (instance.Get<Window>() is { } window) { windows[command.name] = window; return; }
        LogBook.Error("无法获得  {0}  的资源！", command.name);
        instance.Destroy();
    }
}
