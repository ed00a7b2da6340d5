namespace Vexal.UI;

/// <summary>How much life a fighter has left, over his head.</summary>
public partial class LifeBar : HUDBehaviour
{
    const string Layout = "LifeBar_Enemy";

    SmoothSlider m_Slider;

    public static LifeBar? RequireLifeBar(Placement target, float offsetY, Viewer? camera) =>
        Float<LifeBar>(Layout, target, offsetY, camera, static root => root.lifeBarCanvas);
    public static void Recycle(LifeBar? bar) => Sink(bar, Layout);

    static float Share(ulong hp, ulong maxHp) => maxHp == 0 ? 0 : (float)((double)hp / maxHp);

    /// <summary>At once, for a bar that has just come.</summary>
    public void Set(ulong hp, ulong maxHp) => m_Slider.ResetValue(Share(hp, maxHp));
    public void Show(ulong hp, ulong maxHp) => m_Slider.value = Share(hp, maxHp);
}
