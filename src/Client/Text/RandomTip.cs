/// <summary>Shows a different tip every few seconds, for example while loading.</summary>
public class RandomTip : Component
{
    public enum UpdateType { Queue, Random }

    [Kept] internal List<string> m_LanguageKeys = [];
    [Kept] UpdateType m_UpdateType;
    [Kept] float m_Interval = 2;
    [Kept] internal Label? m_Content;
    int index;
    float timer;

    protected override void OnEnabled()
    {
        timer = 0;
        UpdateTip();
    }

    protected override void OnStep()
    {
        timer += Clocks.Step;
        if (timer <= m_Interval) return;
        timer = 0;
        UpdateTip();
    }

    public void UpdateTip()
    {
        int count = m_LanguageKeys.Count;
        if (count == 0) return;
        // In random mode a step of 1 to count - 1 never shows the same tip twice in a row.
        index = (index + (m_UpdateType == UpdateType.Queue || count == 1 ? 1 : Chance.Int(1, count))) % count;
        if (m_Content.IfAlive() is { } text) text.Text = Language.Get(m_LanguageKeys[index]);
    }
}
