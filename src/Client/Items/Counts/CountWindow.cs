namespace Vexal.UI;

/// <summary>Base of windows in which the player selects a quantity with a slider or buttons.</summary>
public abstract class CountWindow : Window
{
    SlideBar? splitSlider;
    Label? number;
    PressButton? addBtn, reduceBtn, closeBtn;
    protected PressButton? splitBtn;

    /// <summary>Selected quantity: the slider's value, rounded up.</summary>
    protected int Count => (int)MathF.Ceiling(splitSlider.IfAlive()?.Value ?? 1);

    protected override void AddListeners()
    {
        splitSlider.SetListener(_ => OnCountChanged());
        addBtn.AddListener(() => Step(1));
        reduceBtn.AddListener(() => Step(-1));
        splitBtn.AddListener(OnConfirm);
        closeBtn.AddListener(() => Close());
    }

    protected abstract void OnConfirm();
    protected virtual void OnCountChanged() => number.Write($"{Count}");

    void Step(int change)
    {
        if (splitSlider.IfAlive() is { } slider && (change > 0 ? slider.Value < slider.Maximum : slider.Value > slider.Minimum))
            slider.Value += change;
        OnCountChanged();
    }

    /// <param name="start">Initial value; 0 keeps the current one.</param>
    protected void SetRange(int max, int start, int min = 1)
    {
        if (splitSlider.IfAlive() is not { } slider) return;
        (slider.Minimum, slider.Maximum) = (min, Math.Max(max, 1));
        if (start > 0 || min == 0) slider.Value = start;
        OnCountChanged();
    }
}
