using System.Text;

namespace Vexal.UI;

/// <summary>A damage or healing number that rises above an actor.</summary>
public partial class PopUpNum : Component
{
    /// <summary>
    /// Each kind of hit has three values, in the order of <see cref="HurtAttackType"/>: for hits by players, by pets and by others.
    /// </summary>
    public enum Pattern
    {
        PlayerAttack = 1, PetAttack, EnemyAttack, PlayerRecovery, PetRecovery, EnemyRecovery, PlayerTurnTheBlade, PetTurnTheBlade, EnemyTurnTheBlade,
        PlayerBleed, PetBleed, EnemyBleed, PlayerParry, PetParry, EnemyParry, PlayerDoubleHit, PetDoubleHit, EnemyDoubleHit,
        PlayerCrit, PetCrit, EnemyCrit, PlayerHuiXin, PetHuiXin, EnemyHuiXin, PlayerMiss, PetMiss, EnemyMiss, PlayerImmune, PetImmune, EnemyImmune,
        PlayerZhanSha = 34, PetZhanSha, EnemyZhanSha, PlayerMorvane, PetMorvane, EnemyMorvane,
        PlayerDeadlyHit = 43, PetDeadlyHit, EnemyDeadlyHit, PlayerThumpHit, PetThumpHit, EnemyThumpHit, PlayerYinji, PetYinji, EnemyYinji,
        PlayerBurning, PetBurning, EnemyBurning,
        BuffAddDefense = 101, BuffAddAttack, BuffAddAttackSpeed, BuffAddAccurate, BuffAddDodge, BuffAddMaxHp, BuffAddMoveSpeed,
        BuffReduceDefense = 201, BuffReduceAttack, BuffReduceAttackSpeed, BuffReduceAccurate, BuffReduceDodge, BuffReduceMaxHp, BuffReduceMoveSpeed,
    }

    public enum AttackObject { Player, Pet, Enemy }

    public struct PopupInfo
    {
        public Pattern pattern;
        public int num;
        public Camera? camera;
        public Transform? target;
        /// <summary>Direction in which the number moves on the screen.</summary>
        public Vector3 direction;
        /// <summary>True if the attacker's realm is higher than the target's.</summary>
        public bool realmSuppress;
        /// <summary>True if the hero is the target. His numbers are shown one after the other.</summary>
        public bool isPlayer;
    }

    const int popupQueueMax = 20, MaxNumbersPerGroup = 20;
    static readonly StringBuilder stringBuild = new();
    static readonly Queue<PopupInfo> m_PopupInfoQueue = [];
    /// <summary>Numbers above the hero that haven't been shown yet.</summary>
    public static Queue<PopupInfo> popupInfoQueue => m_PopupInfoQueue;

    Label m_Text;
    TweenCurve? m_AlphaCurve;
    ClipPlayer? m_Animation;
    FollowTargetIgnoreY? m_FollowTarget;
    ScreenDiffuseMove? m_DiffuseMove;
    internal Pattern m_Pattern = Pattern.EnemyAttack;
    double hideTime, startTimeStep2;
    float durationStep2;
    GroupFade? fadeGroup;

    /// <summary>Changes the opacity. A change of the text's colour would rebuild the text in every frame.</summary>
    GroupFade FadeGroup => fadeGroup ??= m_Text.Owner.GetOrAdd<GroupFade>();

    internal Label Text => m_Text;
    internal ScreenDiffuseMove? ScreenMove => m_DiffuseMove;

    public static void RecordPopup(PopupInfo info)
    {
        if (!info.isPlayer) { Popup(info); return; }
        if (m_PopupInfoQueue.Count >= popupQueueMax) m_PopupInfoQueue.Dequeue();
        m_PopupInfoQueue.Enqueue(info);
    }

    public static void Popup(PopupInfo info)
    {
        if (info.target is not { Owner.IsDestroyed: false } target || info.camera.IfAlive() is not { } eye) return;
        if (WindowCenter.Instance.uiRoot.IfAlive()?.fightCanvasGroup.damageNumGroups is not { Length: > 0 } groups) return;
        var place = CameraUtility.ConvertToUIPosition(eye, target.Position);
        if (Overheads.IsUnderPanel(place) || PopUpNumPool.Require(info.pattern) is not { } number) return;
        var group = groups[^1];
        foreach (var one in groups) if (one.At.Count < MaxNumbersPerGroup) { group = one; break; }
        number.At.SetParent(group.At, false);
        number.At.Position = place;
        number.At.LocalPosition = number.At.LocalPosition with { Z = 0 };
        number.At.Scale = Vector3.One;
        number.PopUp(info);
    }

    public void PopUp(PopupInfo info)
    {
        m_Text.Text = BuildText(info);
        FadeGroup.Alpha = 1;
        Owner.Active = true;
        SetEnable(true);
        bool isDrifting = m_DiffuseMove is { moveType: ScreenDiffuseMove.DiffuseType.RelativePosition or ScreenDiffuseMove.DiffuseType.ReversalRelativePosition };
        if (m_FollowTarget is { } follow)
        {
            follow.Enabled = !isDrifting;
            if (!isDrifting) follow.Follow(info.target!, info.camera!);
        }
        m_Animation?.Play();
        if (m_DiffuseMove is { } move)
        {
            (move.delay, durationStep2) = (0, move.duration);
            move.ResetPosition();
            move.Begin(info.direction, true);
        }
        (startTimeStep2, hideTime) = (Clocks.ExactGame, Clocks.ExactGame + durationStep2);
        PopUpNumPool.recycleAllEvent -= OnReycleAll;
        PopUpNumPool.recycleAllEvent += OnReycleAll;
    }

    /// <summary>
    /// Builds the text from the characters in the table: realm, kind of hit, plus or minus, and digits. Without a row in the table it is empty.
    /// </summary>
    internal static string BuildText(PopupInfo info)
    {
        stringBuild.Clear();
        if (info.realmSuppress) AppendCharacter(GetRealmSuppressKey(info.pattern));
        AppendCharacter(GetPrefiexKey(info.pattern));
        AppendCharacter(GetSymbolKey(info.pattern));
        if (info.pattern is not (>= Pattern.PlayerMiss and <= Pattern.EnemyImmune or >= Pattern.PlayerZhanSha and <= Pattern.EnemyZhanSha))
        {
            // The absolute value of the smallest int doesn't fit into an int, so this uses long.
            Span<char> digits = stackalloc char[12];
            Math.Abs((long)info.num).TryFormat(digits, out int count, default, System.Globalization.CultureInfo.InvariantCulture);
            foreach (char digit in digits[..count]) AppendCharacter(GetNumKey(info.pattern, digit));
        }
        if (stringBuild is { Length: > 0 } && stringBuild[^1] == ' ') stringBuild.Length--;
        return stringBuild.ToString();
    }

    static void AppendCharacter(int code)
    {
        if (code < 1) return;
        if (code >= FirstWordCode && code - FirstWordCode < wordKeys.Length)
            stringBuild.Append(Language.Get(wordKeys[code - FirstWordCode])).Append(' ');
        else stringBuild.Append((char)code);
    }

    const int FirstWordCode = 57344;
    static readonly string[] wordKeys =
        ["PopUpNum_Miss", "PopUpNum_Immune", "PopUpNum_Crit", "PopUpNum_HuiXin", "PopUpNum_Parry", "PopUpNum_DoubleHit",
        "PopUpNum_Realm", "PopUpNum_ZhanSha", "PopUpNum_ThumpHit", "PopUpNum_DeadlyHit", "PopUpNum_Yinji", "PopUpNum_Burning",
        "PopUpNum_TurnTheBlade",
        "PopUpNum_Bleed", "PopUpNum_Morvane", "PopUpNum_Defense", "PopUpNum_Attack", "PopUpNum_AttackSpeed", "PopUpNum_Accurate", "PopUpNum_Dodge",
        "PopUpNum_MaxHp", "PopUpNum_MoveSpeed"];

    static DamageNumConfig? GetRow(Pattern pattern) => DamageNumConfig.Get(PopUpNumPool.GetPatternName(pattern));
    public static int GetRealmSuppressKey(Pattern pattern) => GetRow(pattern)?.realm ?? 0;
    public static int GetPrefiexKey(Pattern pattern) => GetRow(pattern)?.prefix ?? 0;

    public static int GetSymbolKey(Pattern pattern) => GetRow(pattern) is not { } row ? 0
        : pattern is >= Pattern.PlayerRecovery and <= Pattern.EnemyRecovery or >= Pattern.BuffAddDefense and <= Pattern.BuffAddMoveSpeed ? row.plus
            : row.minus;

    public static int GetNumKey(Pattern pattern, char num) =>
        GetRow(pattern)?.nums is { } signs && num - '0' is >= 0 and int digit && digit < signs.Length ? signs[digit] : 0;

    protected override void OnLateStep()
    {
        if (Clocks.ExactGame > hideTime) { PopUpNumPool.Recycle(this); return; }
        if (Clocks.ExactGame <= startTimeStep2 || m_AlphaCurve is not { } curve) return;
        FadeGroup.Alpha = 1 - curve.Evaluate(curve.totalTime * (float)(Clocks.ExactGame - startTimeStep2) / durationStep2);
    }

    public void SetEnable(bool on)
    {
        foreach (var part in (ReadOnlySpan<Component?>)[m_Animation, m_FollowTarget, m_DiffuseMove]) if (part is not null) part.Enabled = on;
        Enabled = on;
    }

    public void OnReycleAll()
    {
        PopUpNumPool.recycleAllEvent -= OnReycleAll;
        PopUpNumPool.Recycle(this);
    }
}
