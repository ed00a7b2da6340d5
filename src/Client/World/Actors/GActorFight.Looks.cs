using Vexal.UI;

// Visual effects and sounds of an actor in a fight.
public abstract partial class GActorFight
{
    const float FlashSeconds = 0.3f, RedGlowIntensity = 3;
    const string WhiteFlashProperty = "_Hit", RimColourProperty = "_RimColor", RimIntensityProperty = "_RimIntensity";
    static readonly Tint red = Tint.FromBytes(255, 60, 40);

    Material? m_Material;
    SoundSource? m_AudioSource;
    float m_FlashLastTime = FlashSeconds, m_RedGlowSecondsLeft;

    /// <summary>The model's own copy of the material, so that flashes don't change other models.</summary>
    public Material? GetMaterial() => m_Material.IfAlive() ?? (m_Material = Body?.FindBelow<ModelRenderer>(true)?.Material);

    private protected override void OnBodyChanging()
    {
        EndFlashes();
        m_Material = null;
    }

    /// <summary>Makes the actor flash white when it is hit. The hero doesn't flash.</summary>
    public void DoFlashWhite() { if (ServerInstID != PlayerDatas.Instance.PlayerId) m_FlashLastTime = 0; }

    void UpdateWhiteFlash()
    {
        if (m_FlashLastTime >= FlashSeconds) return;
        m_FlashLastTime += Clocks.Step;
        GetMaterial()?.Set(WhiteFlashProperty, m_FlashLastTime < FlashSeconds ? Constants.hurtAniCurve?.animationCurve?.ValueAt(2 * m_FlashLastTime)
            ?? 0 : 0f);
    }

    /// <summary>Makes the actor glow red while it prepares a strong skill. The glow lasts <c>remainTime</c> seconds.</summary>
    public void DoFlashRed(float remainTime, float duration)
    {
        if (m_RedGlowSecondsLeft > 0 || remainTime <= 0) return;
        m_RedGlowSecondsLeft = remainTime;
        GetMaterial()?.Set(RimColourProperty, red);
        GetMaterial()?.Set(RimIntensityProperty, RedGlowIntensity);
    }

    void UpdateRedGlow()
    {
        if (m_RedGlowSecondsLeft > 0 && (m_RedGlowSecondsLeft -= Clocks.Step) <= 0) GetMaterial()?.Set(RimIntensityProperty, 0f);
    }

    /// <summary>Called when the skill is interrupted or the actor dies.</summary>
    internal void EndRedGlow()
    {
        if (m_RedGlowSecondsLeft > 0) m_Material?.Set(RimIntensityProperty, 0f);
        m_RedGlowSecondsLeft = 0;
    }

    void EndFlashes()
    {
        if (m_FlashLastTime < FlashSeconds) m_Material?.Set(WhiteFlashProperty, 0f);
        m_FlashLastTime = FlashSeconds;
        EndRedGlow();
    }

    /// <summary>The actor's speaker. It is created with the first sound and kept when the actor is reused.</summary>
    protected SoundSource? AudioSource
    {
        get
        {
            if (m_AudioSource.IfAlive() is null && Root is { Owner.IsDestroyed: false } root)
            {
                var speaker = new TreeObject("AudioSource3D", root);
                speaker.At.LocalPosition = new(0, 0.5f, 0);
                m_AudioSource = speaker.Add<AudioSource3D>().audioSource;
            }
            return m_AudioSource;
        }
    }

    /// <summary>Plays the sound of a skill at the actor. The hero sometimes adds a battle cry.</summary>
    public void PlaySkillAudio(int id)
    {
        SoundPlayer.Instance.PlayAudio(AudioSource, id);
        if (ServerInstID == PlayerDatas.Instance.PlayerId) SoundUtility.PlayFightRoar(AudioSource, PlayerDatas.Instance.baseData.Job);
    }

    /// <summary>Plays the sound of a hit at the attacker, because it depends on the weapon.</summary>
    public virtual void PlayHurtAudio(GActorFight attacker) => SoundUtility.PlayHitAudio(attacker.AudioSource);
}
