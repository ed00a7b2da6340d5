using Vexal.UI;

/// <summary>Opens the warning when the hero's health runs out.</summary>
public static class HeroNearDeathBehaviour
{
    public static void Init() => PlayerDatas.Instance.playerDataRefreshEvent += OnRefresh;
    [PublicApi] public static void UnInit() => PlayerDatas.Instance.playerDataRefreshEvent -= OnRefresh;

    static void OnRefresh(PlayerDataType type)
    {
        if (type is not (PlayerDataType.MaxHP or PlayerDataType.HP) || !IsNearDeath()) return;
        if (!WindowCenter.Instance.IsOpen<NearDeathWin>()) WindowCenter.Instance.Open<NearDeathWin>(true);
    }

    /// <summary>False while the hero's maximum health isn't known yet.</summary>
    internal static bool IsNearDeath()
    {
        int maxHealth = PlayerDatas.Instance.extersion.MaxHP;
        float share = maxHealth < 1 ? 1 : PlayerDatas.Instance.baseData.HP / (float)maxHealth;
        return share <= GeneralDefine.lowHpRemind * 0.01f;
    }
}

namespace Vexal.UI
{
    /// <summary>The edge of the screen glows red and a heart beats while the hero is near death.</summary>
    public class NearDeathWin : Window
    {
        ImageEx m_Effect;
        SoundSource m_AudioSource;

        protected override void OnActived() => UpdateWarning();
        protected override void OnPreClose() => m_AudioSource.Enabled = false;
        protected override void LateUpdate() => UpdateWarning();

        void UpdateWarning()
        {
            bool isNearDeath = IsShown && PlayerDatas.Instance.baseData.HP != 0 && HeroNearDeathBehaviour.IsNearDeath();
            m_Effect.SetActive(isNearDeath);
            m_AudioSource.Volume = SystemSetting.GetSoundEffect();
            m_AudioSource.Enabled = isNearDeath;
        }
    }
}
