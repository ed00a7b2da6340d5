public enum E_FrameEventType { OnSkillEvent, OnPlayEffect, OnSkillComplete, OnAnimationPause, OnTimePause, OnSkillPrepare, OnCreateGhost,
    OnPlayAudio }
public enum E_AttactType { Sweep, FlyObject }

/// <summary>What happens while a skill plays, frame by frame.</summary>
public partial class SoSkill : DataAsset
{
    [Serializable]
    public class AnimationEvent
    {
        public int index;
        public E_FrameEventType frameEventType;
        /// <summary>An effect, or a blow and its data in one number.</summary>
        public int intParam;
    }

    public AnimationEvent[] animationEventList = [];

    public static E_AttactType GetAttactType(int value) => (E_AttactType)(value >> 16);
    public static int GetFrameEventId(int value) => value & 0xffff;
}

/// <summary>What hits have in common.</summary>
public abstract partial class SoConfigBase : DataAsset
{
    /// <summary><see cref="floodPercent"/>: its share of the skill's damage, in ten-thousandths.</summary>
    public int hitEffectId, floodPercent;
}

/// <summary>Something that flies to its target.</summary>
public partial class SoFlyObject : SoConfigBase
{
    public int ammoEffectId;
    /// <summary>Where on the caster it begins; his feet without a name.</summary>
    public string shootNode = "";
}

/// <summary>A blow that reaches all in its way.</summary>
public partial class SoSweepHit : SoConfigBase;
/// <summary>Pulls those who are hit, or throws them back.</summary>
public partial class SoBodyControl : DataAsset;
public partial class SoCameraSFX : DataAsset;
/// <summary>How far the dying fly.</summary>
public partial class SoDeadFly : DataAsset;
public partial class SoGhostShadow : DataAsset;
