using System.Collections;

namespace Vexal.UI;

/// <summary>Kinds of unlocked content.</summary>
public enum FunctionUnlockType { Treasure = 1, Normal, TreasureSkill, Skill, TreasureFunc, TreasureChapter }

/// <summary>
/// The icon of newly unlocked content. It is shown large and then flies to the button that opens the content. The creator calls <see
/// cref="SetContent(FunctionUnlockType, int)"/> and, once the player has seen the icon, <see cref="Begin"/>.
/// </summary>
public partial class FunctionUnlockFlyObject : Component
{
    const int UnlockSound = 22;
    /// <summary>Unit of the speeds: a tenth of the screen height.</summary>
    const float SpeedUnit = ScreenSpace.DesignHeight / 10;
    const float ArrivalDistance = 0.1f * SpeedUnit;

    /// <summary>Passes whether the grid of functions must be open during the flight, and which group of skills must be shown.</summary>
    public static event Action<bool, int>? functionUnLockShowBeginEvent;
    public static event Action<FunctionUnlockType>? functionUnLockShowEndEvent;

    Picture? m_FunctionIcon;
    TexturePicture? m_TreasureIcon;
    /// <summary>The icon and its ground. They are hidden while the model of a treasure is shown instead.</summary>
    TreeObject? m_Badge;
    UIEffect? m_Effect;
    int m_Id;
    FunctionUnlockType m_UnLockType;
    FunctionUnlockFlyObjectTarget? target;
    Vector3 originalPosition;
    float originalScale = 2, speed = 6, timer;
    /// <summary>Seconds after which the flight ends, even if the icon hasn't arrived.</summary>
    [Kept] float durationLimit = 10;
    bool beginMove;
    Action? onReached;

    static TreasureModel Treasures => TreasureModel.Instance;

    /// <summary>Creates an icon in the middle of a parent.</summary>
    internal static FunctionUnlockFlyObject? Create(string widget, Transform parent)
    {
        var icon = UIUtility.CreateWidget(widget, widget)?.Get<FunctionUnlockFlyObject>();
        icon?.At.SetParentEx(parent, Vector3.Zero, Quaternion.Identity, Vector3.One);
        return icon;
    }

    public void SetContent(FunctionUnlockType type, int id)
    {
        speed = 6;
        if (type is FunctionUnlockType.Treasure or FunctionUnlockType.TreasureFunc && m_TreasureIcon.IfAlive() is { } stage)
        {
            m_Badge.IfAlive()?.Active = false;
            stage.SetActive(true);
            UI3DTreasureExhibition.Instance.ShowTreasure(id, stage);
        }
        var icon = type switch
        {
            FunctionUnlockType.Normal => FuncOpenLVConfig.Get(id)?.Icon,
            FunctionUnlockType.TreasureSkill => Treasures.TryGetTreasure(id, out var treasure) ? SkillConfig.Get(treasure.skillId)?.IconName : null,
            FunctionUnlockType.Skill => SkillConfig.Get(id)?.IconName,
            FunctionUnlockType.TreasureChapter => TreasureModel.GetIcon(id),
            _ => null,
        };
        if (icon is not null) m_FunctionIcon.SetSprite(icon);
        originalScale = type switch
        {
            FunctionUnlockType.Treasure or FunctionUnlockType.TreasureFunc => 9,
            FunctionUnlockType.Normal => 2,
            FunctionUnlockType.TreasureSkill or FunctionUnlockType.Skill => 1,
            FunctionUnlockType.TreasureChapter => 1.5f,
            _ => originalScale,
        };
        Prepare(type, id);
    }

    /// <summary>A treasure that is shown with the icon of its skill.</summary>
    public void SetContent(int id, int skillId)
    {
        if (SkillConfig.Get(skillId) is { } skill) m_FunctionIcon.SetSprite(skill.IconName);
        originalScale = 1;
        Prepare(FunctionUnlockType.Treasure, id);
    }

    void Prepare(FunctionUnlockType type, int id)
    {
        (m_UnLockType, m_Id) = (type, id);
        At.Scale = new(originalScale);
        m_Effect.IfAlive()?.Play();
        beginMove = false;
        FindTarget();
    }

    void FindTarget()
    {
        target = FunctionUnlockFlyObjectTargetCenter.GetTarget(m_UnLockType, m_Id);
        target.IfAlive()?.Prepare();
    }

    [PublicApi] public void SetSpeed(float speed) => this.speed = speed;
    [PublicApi] public void SetScale(float scale) => originalScale = scale;

    public void Begin(Action? callBack)
    {
        onReached = callBack;
        // The button may have been created after the unlock.
        if (target.IfAlive() is null) FindTarget();
        if (target.IfAlive() is not { } button) { RemoveIcon(); return; }
        Signals.RaiseEach(functionUnLockShowBeginEvent, button.mainWinUnFold, button.skillGroup);
        timer = 0;
        Owner.Active = true;
        SoundPlayer.Instance.PlayUIAudio(UnlockSound);
        StartRoutine(StartNextFrame());
    }

    IEnumerator StartNextFrame()
    {
        yield return null;
        originalPosition = At.Position with { Z = 0 };
        beginMove = true;
    }

    protected override void OnLateStep()
    {
        if (!beginMove) return;
        timer += Clocks.Step;
        // The button may have been destroyed with its window.
        if (target.IfAlive() is not { } button) { Arrive(null); return; }
        Vector3 end = button.CenterPosition, position = At.Position with { Z = 0 }, path = end - position;
        float left = path.Length(), step = speed * SpeedUnit * Clocks.Step, totalDistance = Vector3.Distance(end, originalPosition);
        if (left > 0) At.Position += step < left ? path * (step / left) : path;
        float progress = totalDistance > 0 ? Math.Clamp(1 - Vector3.Distance(end, At.Position with { Z = 0 }) / totalDistance, 0, 1) : 1;
        At.Scale = new(originalScale + (1 - originalScale) * progress);
        if (timer > durationLimit || left < ArrivalDistance) Arrive(button);
    }

    /// <summary>The icon is removed first, so that an exception in a listener can't leave it on the screen or end the flight twice.</summary>
    void Arrive(FunctionUnlockFlyObjectTarget? button)
    {
        beginMove = false;
        target = null;
        RemoveIcon();
        WindowCenter.Guard(Name, () => button?.ResponseFunctionUnLock());
        m_Effect.IfAlive()?.Stop();
        Signals.RaiseEach(functionUnLockShowEndEvent, m_UnLockType);
    }

    /// <summary>If the window with the icon closes before it arrives, its button must not stay empty.</summary>
    protected override void OnDestroyed() => target.IfAlive()?.ResponseFunctionUnLock();

    void RemoveIcon()
    {
        if (m_UnLockType is FunctionUnlockType.Treasure or FunctionUnlockType.TreasureSkill or FunctionUnlockType.TreasureFunc)
            UI3DTreasureExhibition.Instance.Stop();
        Owner.Destroy();
        var callback = onReached;
        onReached = null;
        if (callback is not null) WindowCenter.Guard(Name, callback);
    }
}
