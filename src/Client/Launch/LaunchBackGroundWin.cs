using System.Collections;

namespace Vexal.UI;

/// <summary>Background picture for the login and the choice of heroes, until their scene is loaded.</summary>
public class LaunchBackGroundWin : Window
{
    const float FadeSeconds = 0.5f;

    UIRect m_StaticBackGround;
    Picture m_BackGroundImage;
    GroupFade m_CanvasGroup;

    protected override void OnPreOpen()
    {
        m_BackGroundImage.Override = BuiltInLoader.LoadSprite("LoginBackGround");
        m_StaticBackGround.SetActive(true);
        At.MoveFirst();
    }

    protected override void OnActived()
    {
        At.MoveFirst();
        StartRoutine(Fade(from: 0, to: 1));
    }

    public void FadeOut() => StartRoutine(FadeAndClose());

    IEnumerator FadeAndClose()
    {
        yield return Fade(from: 1, to: 0);
        Close();
    }

    IEnumerator Fade(float from, float to)
    {
        for (float time = 0; time < FadeSeconds; time += Clocks.Step)
        {
            m_CanvasGroup.Alpha = from + (to - from) * time / FadeSeconds;
            yield return null;
        }
        m_CanvasGroup.Alpha = to;
    }
}
