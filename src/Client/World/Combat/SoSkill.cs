public enum E_HitTestType { Sector, Rect }
public enum E_CastBaseType { Self, Target }
/// <summary>Reaction to a hit: flinch, fall down, or none.</summary>
public enum E_HitType { Hurt, HitDown, None }
public enum E_FrameEventType { OnSkillEvent, OnPlayEffect, OnSkillComplete, OnAnimationPause, OnTimePause, OnSkillPrepare, OnCreateGhost,
    OnPlayAudio }

/// <summary>Area of a skill and the events of its animation. The animation has 30 frames per second.</summary>
public partial class SoSkill : DataAsset
{
    public enum E_AttackType { Sweep, FlyObject }

    [Serializable]
    public class exAnimationClipEvent
    {
        /// <summary>Frame of the animation at which the event happens.</summary>
        public int index;
        public E_FrameEventType frameEventType;
        /// <summary>The meaning depends on the event: an effect, a sound, milliseconds, or the kind of a hit and its data.</summary>
        public int intParam;
    }

    /// <summary>Effects on the target, behind the caster, and at the end of a dash.</summary>
    public int effectOnTargetHead, ghostEffectID, rushArriveEffectID;
    /// <summary>True if the player can move the hero during the skill.</summary>
    public bool acceptInput;
    public bool hideWeapon;
    public E_HitTestType hitTestType;
    public E_CastBaseType bastType;
    /// <summary>Angle of a sector in degrees (0 is a full circle), or width of a rectangle.</summary>
    public int chkRange;
    /// <summary>Range of the area. With 0 the skill reaches nobody.</summary>
    public float chkDistance;
    /// <summary>True if hits make the caster flinch during the skill.</summary>
    public bool interrupt = true;
    public bool forceMove;
    public exAnimationClipEvent[] animationEventList = [];

    public static int GetAttactType(int value) => value >> 16;
    public static int GetFrameEventId(int value) => value & 0xffff;

    /// <summary>Loads the data of a hit. Returns null for an unknown kind.</summary>
    public static SoConfigBase? LoadHit(int value) => (E_AttackType)GetAttactType(value) switch
    {
        E_AttackType.Sweep => ScriptableObjectLoader.LoadSoSweepHit(GetFrameEventId(value)),
        E_AttackType.FlyObject => ScriptableObjectLoader.LoadSoFlyObject(GetFrameEventId(value)),
        _ => null,
    };
}

/// <summary>Data that all kinds of hits have.</summary>
public abstract partial class SoConfigBase : DataAsset
{
    /// <summary>Seconds for which the caster moves with this hit.</summary>
    public float moveDuration;
    /// <summary>Speed of the caster's movement over time.</summary>
    public Curve curve = new();
    /// <summary>Whether the caster also moves if the target is in the way: a target with weight, or any target.</summary>
    public bool moveThrougthEnable = true, forceMoveThrougthEnable;
    /// <summary>Share of the skill's damage in ten-thousandths. With 0 the hit does no damage.</summary>
    public int floodPercent;
    public bool doBodyControl = true;
    public int bodyControlId, deadFlyId, hitEffectId, cameraSfxId, hitPauseTime;
    public E_HitType hitType;
}

/// <summary>A hit that reaches all targets of the skill at once.</summary>
public partial class SoSweepHit : SoConfigBase;

/// <summary>A projectile.</summary>
public partial class SoFlyObject : SoConfigBase
{
    public enum E_FlyObjectType { Normal, Follow, Cyclotron, Transmit }

    /// <summary>Point on the caster's model where the projectile starts. Without a name it starts at the caster's feet.</summary>
    public string shootNode = "";
    public int ammoEffectId, blastEffectId;
    public float radius;
    public bool disppearWhenHitFinished;
    /// <summary>Milliseconds until the projectile can hit the same target again. With 0 it hits each target only once.</summary>
    public int hurtInterval;
    public int maxHitCount;
    public E_FlyObjectType type;
}

public partial class SoFoNormal : SoFlyObject
{
    /// <summary>Forward speed and its change per frame, upward speed and its change per frame, and the maximum distance.</summary>
    public float hspeed, acceleration, vspeed, gravity, distance;
}

/// <summary>A projectile that follows its target.</summary>
public partial class SoFoFollow : SoFoNormal;

/// <summary>A chain from the caster to the first target, and from each target to the next.</summary>
public partial class SoFoTransmit : SoFlyObject
{
    public bool transmitBack;
    /// <summary>Seconds between two links of the chain, and seconds for which each link is visible.</summary>
    public float nextStartInterval, eachLastTime;
}

/// <summary>
/// A push, or a pull if <c>pushOrPull</c> is false. The curve is the target's height over the distance. Players are only moved if
/// <c>useForPlayer</c> is set.
/// </summary>
public partial class SoBodyControl : DataAsset
{
    public Curve curve = new();
    public float duration;
    public bool useForPlayer;
    public bool pushOrPull = true;
    public float limitDistance = 100;
}

public partial class SoCameraSFX : DataAsset
{
    public float zoomScale, zoomTime;
    public Vector3 direction;
    public float power, interval, duration;
}

/// <summary>How far and how high an actor is thrown when it dies.</summary>
public partial class SoDeadFly : DataAsset
{
    public float hDuration;
    public Curve curve = new();
}

/// <summary>Glowing copies that an actor leaves behind. All times are in milliseconds.</summary>
public partial class SoGhostShadow : DataAsset
{
    public int count, duration, interval, eachLastTime;
    public Tint color = new(1, 1, 1, 0.98f);
    public float intensity = 0.2f;
}
