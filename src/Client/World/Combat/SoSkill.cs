public enum E_HitTestType { Sector, Rect }
public enum E_CastBaseType { Self, Target }
/// <summary>How somebody takes a hit: he flinches, he is knocked down, he does not mind.</summary>
public enum E_HitType { Hurt, HitDown, None }
public enum E_FrameEventType { OnSkillEvent, OnPlayEffect, OnSkillComplete, OnAnimationPause, OnTimePause, OnSkillPrepare, OnCreateGhost,
    OnPlayAudio }

/// <summary>How a kind of skill looks and whom it reaches; what happens while it plays, thirty pictures to a second.</summary>
public partial class SoSkill : DataAsset
{
    public enum E_AttackType { Sweep, FlyObject }

    [Serializable]
    public class exAnimationClipEvent
    {
        /// <summary>The picture at which it happens.</summary>
        public int index;
        public E_FrameEventType frameEventType;
        /// <summary>An effect, a sound, milliseconds, or a hit and its data in one number.</summary>
        public int intParam;
    }

    /// <summary>Effects on his target and behind him, from the beginning on.</summary>
    public int effectOnTargetHead, ghostEffectID, rushArriveEffectID;
    /// <summary>The hero may steer while it plays.</summary>
    public bool acceptInput;
    public bool hideWeapon;
    public E_HitTestType hitTestType;
    public E_CastBaseType bastType;
    /// <summary>Degrees of a sector, 0 for all around; or how wide a lane is.</summary>
    public int chkRange;
    /// <summary>How far it reaches; 0 reaches nobody.</summary>
    public float chkDistance;
    /// <summary>Blows that he takes meanwhile make him flinch.</summary>
    public bool interrupt = true;
    public bool forceMove;
    public exAnimationClipEvent[] animationEventList = [];

    public static int GetAttactType(int value) => value >> 16;
    public static int GetFrameEventId(int value) => value & 0xffff;

    /// <summary>The data of a hit; none for a kind that nobody knows.</summary>
    public static SoConfigBase? HitOf(int value) => (E_AttackType)GetAttactType(value) switch
    {
        E_AttackType.Sweep => ScriptableObjectLoader.LoadSoSweepHit(GetFrameEventId(value)),
        E_AttackType.FlyObject => ScriptableObjectLoader.LoadSoFlyObject(GetFrameEventId(value)),
        _ => null,
    };
}

/// <summary>What hits have in common.</summary>
public abstract partial class SoConfigBase : DataAsset
{
    /// <summary>The caster moves so long, with this speed over the time.</summary>
    public float moveDuration;
    public Curve curve = new();
    /// <summary>He moves although somebody stands in his way: somebody with weight, anybody.</summary>
    public bool moveThrougthEnable = true, forceMoveThrougthEnable;
    /// <summary>Its share of the skill's damage, in ten-thousandths; 0 does none.</summary>
    public int floodPercent;
    public bool doBodyControl = true;
    public int bodyControlId, deadFlyId, hitEffectId, cameraSfxId, hitPauseTime;
    public E_HitType hitType;
}

/// <summary>A blow that reaches all whom the skill hurts.</summary>
public partial class SoSweepHit : SoConfigBase;

/// <summary>Something that flies to its target.</summary>
public partial class SoFlyObject : SoConfigBase
{
    public enum E_FlyObjectType { Normal, Follow, Cyclotron, Transmit }

    /// <summary>Where on the caster it begins; his feet without a name.</summary>
    public string shootNode = "";
    public int ammoEffectId, blastEffectId;
    public float radius;
    public bool disppearWhenHitFinished;
    /// <summary>Milliseconds until it hits the same one again; 0 hits each once.</summary>
    public int hurtInterval;
    public int maxHitCount;
    public E_FlyObjectType type;
}

public partial class SoFoNormal : SoFlyObject
{
    /// <summary>Speeds ahead and upwards; what a picture adds to each; how far it flies.</summary>
    public float hspeed, acceleration, vspeed, gravity, distance;
}

/// <summary>Turns to its target on the way.</summary>
public partial class SoFoFollow : SoFoNormal;

/// <summary>A chain from the caster to the first, and from each to the next.</summary>
public partial class SoFoTransmit : SoFlyObject
{
    public bool transmitBack;
    /// <summary>Seconds between two links, and how long each stays.</summary>
    public float nextStartInterval, eachLastTime;
}

/// <summary>Pulls those who are hit, or throws them back: height over the way.</summary>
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

/// <summary>How far and high the dying fly.</summary>
public partial class SoDeadFly : DataAsset
{
    public float hDuration;
    public Curve curve = new();
}

/// <summary>Pictures of himself that somebody leaves behind him; milliseconds.</summary>
public partial class SoGhostShadow : DataAsset
{
    public int count, duration, interval, eachLastTime;
    public Tint color = new(1, 1, 1, 0.98f);
    public float intensity = 0.2f;
}
