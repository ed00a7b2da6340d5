/// <summary>The weather around the hero. The table has one effect or none for each five minutes of the hour.</summary>
public partial class WeatherTransform : Component
{
    const float CheckSeconds = 60;
    const int MinutesPerEffect = 5;

    /// <summary>Parent of the effect. If the scene has set none, it is this object.</summary>
    Transform? m_EffectParent;
    int m_WeatherIndex = -1;
    float checkTimer, weatherEndTime;
    SFXController? weatherEffect;
    bool isCleared;
    static WeatherTransform? current;

    int currentMapId => PlayerDatas.Instance.baseData.MapID;

    protected override void OnEnabled()
    {
        (current, isCleared, checkTimer) = (this, false, 0);
        CheckAndPlayEffect();
    }

    /// <summary>Ends the weather until the hero leaves the map.</summary>
    public static void ClearWeather()
    {
        if (current.IfAlive() is not { } weather) return;
        weather.isCleared = true;
        weather.End();
    }

    protected override void OnLateStep()
    {
        if (PlayerDatas.Instance.hero is { } hero) At.Position = hero.Pos;
        checkTimer += Clocks.Step;
        if (checkTimer > CheckSeconds)
        {
            checkTimer = 0;
            CheckAndPlayEffect();
        }
        if (Clocks.Game > weatherEndTime) End();
    }

    void CheckAndPlayEffect()
    {
        if (isCleared) return;
        if (WeatherConfig.Get(currentMapId) is not { } row)
        {
            m_WeatherIndex = -1;
            End();
            return;
        }
        int index = Clocks.Now.Minute / MinutesPerEffect;
        if (index == m_WeatherIndex) return;
        End();
        m_WeatherIndex = index;
        // If the row has no effect for this time, there is no weather.
        if (row.EffectIds.ElementAtOrDefault(index) is not (not 0 and var effect)) return;
        weatherEffect = SFXPlayUtility.Instance.Play(effect, m_EffectParent ?? At, 1);
        weatherEndTime = Clocks.Game + row.EffectDurings.ElementAtOrDefault(index) * 0.001f;
    }

    void End()
    {
        if (weatherEffect is null) return;
        SFXPlayUtility.Instance.Release(weatherEffect);
        weatherEffect = null;
    }

    protected override void OnDestroyed() => End();
}
