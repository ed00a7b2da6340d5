/// <summary>The weather of the map around the hero: for each five minutes of the hour its table has an effect, or none.</summary>
public partial class WeatherTransform : Component
{
    const float LookEvery = 60;
    const int Slot = 5;

    /// <summary>Where it plays; here, unless the scene says otherwise.</summary>
    Placement? m_EffectParent;
    int m_WeatherIndex = -1;
    float checkTimer, weatherEndTime;
    SFXController? weatherEffect;

    int currentMapId => PlayerDatas.Instance.baseData.MapID;

    protected override void OnEnabled()
    {
        checkTimer = 0;
        CheckAndPlayEffect();
    }

    protected override void OnLateStep()
    {
        if (PlayerDatas.Instance.hero is { } hero) At.Position = hero.Pos;
        checkTimer += Clocks.Step;
        if (checkTimer > LookEvery)
        {
            checkTimer = 0;
            CheckAndPlayEffect();
        }
        if (Clocks.Game > weatherEndTime) End();
    }

    void CheckAndPlayEffect()
    {
        if (WeatherConfig.Get(currentMapId) is not { } row)
        {
            m_WeatherIndex = -1;
            End();
            return;
        }
        int now = Clocks.Device.Minute / Slot;
        if (now == m_WeatherIndex) return;
        End();
        m_WeatherIndex = now;
        // A short row is fair weather for the rest of the hour.
        if (row.EffectIds.ElementAtOrDefault(now) is not (not 0 and var effect)) return;
        weatherEffect = SFXPlayUtility.Instance.Play(effect, m_EffectParent ?? At, 1);
        weatherEndTime = Clocks.Game + row.EffectDurings.ElementAtOrDefault(now) * 0.001f;
    }

    void End()
    {
        if (weatherEffect is null) return;
        SFXPlayUtility.Instance.Release(weatherEffect);
        weatherEffect = null;
    }

    protected override void OnDestroyed() => End();
}
