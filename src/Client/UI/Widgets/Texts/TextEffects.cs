/// <summary>Shows a text character by character.</summary>
public class TypeWriterEffect : Component
{
    float m_Speed, m_Interval, m_Progresss, timer;
    Label? m_Text;

    /// <summary>Fraction of the text that is added in each step.</summary>
    public float speed => m_Speed;
    /// <summary>Seconds between steps.</summary>
    public float interval => m_Interval;
    public Label? text => m_Text.IfAlive() ?? (m_Text = Get<Label>());
    public Material? material => text?.Material;

    /// <summary>The visible fraction of the text.</summary>
    public float progress
    {
        get => m_Progresss;
        set
        {
            m_Progresss = Math.Clamp(value, 0, 1);
            material?.Set("_FillAmount", m_Progresss);
        }
    }

    /// <summary>Copies the material, because other texts that share it must stay fully visible.</summary>
    protected override void OnCreated() { if (text is { } label) label.Material = label.Material?.Copy(); }
    protected override void OnEnabled() => StartTypeWriter(0);
    public void StartTypeWriter(float progress) => (timer, this.progress) = (0, progress);

    protected override void OnLateStep()
    {
        if (progress >= 1 || (timer += Clocks.Step) <= interval) return;
        timer = 0;
        progress += speed;
    }
}

namespace Vexal.UI
{
    /// <summary>Counts a number up or down to its new value.</summary>
    public class RollNumber : Component
    {
        Label? m_Text;
        float from, to, duration, timer;
        Action? endCallBack;

        public Label? text => m_Text.IfAlive() ?? (m_Text = Get<Label>());

        public void Perform(int from, int to, float duration, Action? endCallBack)
        {
            ResetTimer();
            this.duration = Math.Max(0, duration);
            this.from = from;
            this.to = to;
            this.endCallBack = endCallBack;
        }

        public void ResetTimer() => duration = timer = 0;

        protected override void OnLateStep()
        {
            if (duration <= timer) return;
            timer += Clocks.Step;
            bool isFinished = timer >= duration;
            ShowNumber(isFinished ? to : from + (to - from) * Math.Clamp(timer / duration, 0, 1));
            if (!isFinished) return;
            var callback = endCallBack;
            endCallBack = null;
            ResetTimer();
            callback?.Invoke();
        }

        void ShowNumber(float now) { if (text is { } label) label.Text = ((int)now).ToString(); }
    }

    /// <summary>Four positions that a layout passes to an animation of lines.</summary>
    [PublicApi] public class LineFadeOut : Component
    {
        Transform? m_One, m_Two, m_Three, m_Four;
        public Transform? OneParent { get => m_One; set => m_One = value; }
        public Transform? TwoParent { get => m_Two; set => m_Two = value; }
        public Transform? ThreeParent { get => m_Three; set => m_Three = value; }
        public Transform? FourParent { get => m_Four; set => m_Four = value; }
    }
}
