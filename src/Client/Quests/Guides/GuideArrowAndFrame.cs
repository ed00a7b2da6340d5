using Arrow = NewBieGuideScriptableObject.ArrowPosition;
using Pattern = NewBieGuideScriptableObject.SelectBoxPattern;

namespace Vexal.UI;

/// <summary>The arrow beside a control and the frame around it, as guides and hints show them.</summary>
sealed class GuideArrowAndFrame
{
    UIRect? selectBox;
    Pattern? selectBoxPatternBuf;

    /// <summary>Consecutive steps with the same pattern reuse the frame.</summary>
    internal void ShowFrame(Pattern pattern, UIRect hint)
    {
        if (selectBox.IfAlive() is not null && pattern == selectBoxPatternBuf) return;
        selectBox.IfAlive()?.Owner.Destroy();
        selectBoxPatternBuf = pattern;
        var widget = pattern switch { Pattern.Pattern1 => "SelectBox1", Pattern.Pattern2 => "SelectBox2", _ => "" };
        selectBox = widget == "" ? null : UIUtility.CreateWidget(widget, widget)?.GetOrAdd<UIRect>();
        selectBox?.MatchWhith(hint);
    }

    /// <summary>Places the arrow on one side of the control. It moves back and forth towards the control.</summary>
    internal static void ShowArrow(Arrow side, Vector2 targetSize, UIRect arrowContainer, Drawable arrow, PositionTween tween)
    {
        arrowContainer.Owner.Active = side != Arrow.None;
        if (side == Arrow.None) return;
        var (direction, angle) = side switch
        {
            Arrow.Left => (new Vector2(-1, 0), 90f),
            Arrow.Right => (new Vector2(1, 0), 270f),
            Arrow.Top => (new Vector2(0, 1), 0f),
            _ => (new Vector2(0, -1), 180f),
        };
        arrowContainer.At.LocalPosition = new(direction * (targetSize + arrowContainer.Size) / 2, 0);
        arrow.At.LocalAngles = new(0, 0, angle);
        tween.from = side is Arrow.Left or Arrow.Right ? new(8, 0, 0) : new(0, 8, 0);
        tween.to = -tween.from;
        tween.Play();
    }
}
