namespace Vexal.UI;

/// <summary>Darkens the screen while the client waits for the server. It can appear after a delay.</summary>
public class NetLinkWin : Window
{
    const float ImmediateDelay = 0.001f;
    static float linkOverTime;

    TreeObject backGround, circle;
    float timer;
    bool actived;

    public static void Show(float _delay = 0)
    {
        linkOverTime = _delay;
        WindowCenter.Instance.Open<NetLinkWin>(forceSync: true);
    }

    public static void Hide() => WindowCenter.Instance.Close<NetLinkWin>();

    protected override void OnPreOpen()
    {
        timer = 0;
        Show(linkOverTime <= ImmediateDelay);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        timer += Clocks.Step;
        if (!actived && timer > linkOverTime) Show(true);
    }

    void Show(bool visible) => backGround.Active = circle.Active = actived = visible;
}
