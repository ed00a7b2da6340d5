/*
 * Converts a boss's health into a number of bars and moves the display smoothly towards it.
 * SetBaseInfo stores the number of bars and jumps to the starting value without animation; it has
 * to run before Show, which scales by that number. Show stores a new goal and its direction.
 * OnLateStep then moves currentBehaviourValue towards the goal, and that property's setter redraws
 * the sliders, sprites and counter.
 */
namespace Vexal.UI;

/// <summary>
/// Health of a boss, as several bars behind each other with different colours, and the number of bars left. Values count bars: 2.5 means two full
/// bars and half of the third.
/// </summary>
public partial class BossLifeBar : Component
{
    public enum Pattern { None, Add, Reduce }

    const float MinDifference = 0.00001f;

    [Kept] List<Sprite> m_LifeBarSprites = [];
    ImageEx m_BossIcon;
    Picture m_BackGround, m_MiddleGround, m_PrefaceGround;
    SlideBar m_SliderMiddleground, m_SliderForeground;
    Label m_Surplus, m_BossName, m_BossLevel;
    ImageEx? m_Realm;
    float m_SmoothTime = 0.3f;

    Pattern pattern = Pattern.Reduce;
    float targetValue, refValue, m_CurrentBehaviourValue;
    int totalSegments = 1, surplusSegments = -1;

    public float smoothTime => m_SmoothTime;

    public float currentBehaviourValue
    {
        get => m_CurrentBehaviourValue;
        set
        {
            m_CurrentBehaviourValue = value;
            UpdateSurplusSegments(value);
            // The two fractions can belong to different bars. Falling from 2.5 to 1.8, the front
            // slider stays at 0 while 0.5 is below 0.8, and shows 0.8 once the value drops below
            // 2. Rising from 1.8 to 2.3, the middle slider stays full until 2 is reached.
            float current = GetFraction(value), goal = GetFraction(targetValue);
            (m_SliderMiddleground.Value, m_SliderForeground.Value) = pattern switch
            {
                Pattern.Reduce => (current, current < goal ? 0 : goal),
                Pattern.Add => (current > goal ? 1 : goal, current),
                _ => (current, current),
            };
        }
    }

    static float GetFraction(float value) => value - MathF.Truncate(value);

    public void SetBaseInfo(int npcId, ulong hp, ulong maxHp, int level)
    {
        var npc = NPCConfig.Get(npcId);
        (m_BossName.Text, m_BossLevel.Text) = (npc?.charName ?? "", level > 0 ? Language.Get("Z1024", level) : "");
        if (npc is { HeadPortrait: { Length: > 0 } portrait }) m_BossIcon.SetSprite(portrait);
        if (m_Realm.IfAlive() is { } badge)
        {
            var realm = npc is { Realm: >= 1 } ? RealmConfig.Get(npc.Realm) : null;
            badge.Owner.Active = realm is not null;
            if (realm is not null) badge.SetSprite(realm.Img);
        }
        (surplusSegments, totalSegments) = (-1, npc?.LifeBarCount ?? 1);
        // The small difference is needed because exactly 3 bars would be shown as an empty fourth one.
        float bars = maxHp == 0 ? 0 : (float)hp / maxHp * totalSegments - 0.0001f;
        targetValue = currentBehaviourValue = bars;
        // The setter ran before targetValue changed, so its sliders may mix the old goal with the
        // new value.
        m_SliderMiddleground.Value = m_SliderForeground.Value = GetFraction(bars);
        refValue = 0;
    }

    public void Show(ulong hp, ulong maxHp)
    {
        float newValue = maxHp == 0 ? 0 : (float)Math.Min(hp, maxHp) / maxHp * totalSegments - 0.00001f;
        pattern = newValue > targetValue ? Pattern.Add : newValue < targetValue ? Pattern.Reduce : Pattern.None;
        (targetValue, refValue) = (newValue, 0);
    }

    protected override void OnLateStep()
    {
        // The speed in refValue carries over between frames until a new goal resets it.
        if (MathF.Abs(currentBehaviourValue - targetValue) > MinDifference)
            currentBehaviourValue = Smoothing.Damp(currentBehaviourValue, targetValue, ref refValue, smoothTime, Clocks.Step);
    }

    void UpdateSurplusSegments(float value)
    {
        int barsLeft = (int)MathF.Ceiling(value);
        if (barsLeft == surplusSegments || m_LifeBarSprites.Count == 0) return;
        surplusSegments = barsLeft;
        // With 5 colours, 5 bars left put sprite 0 in front and 4 behind, which moves to the front
        // at 4 bars. Adding colours keeps that index from becoming negative.
        int colours = m_LifeBarSprites.Count, colour = Math.Max(0, barsLeft) % colours;
        m_PrefaceGround.Sprite = m_MiddleGround.Sprite = m_LifeBarSprites[colour];
        m_BackGround.Sprite = m_LifeBarSprites[(colour + colours - 1) % colours];
        m_BackGround.Owner.Active = barsLeft > 1;
        m_Surplus.Text = $"×{Math.Max(0, barsLeft)}";
    }
}
