namespace Vexal.UI;

/// <summary>A number that rises from somebody who was hit or healed.</summary>
public partial class PopUpNum : HUDBehaviour
{
    /// <summary>How the number came about; see <see cref="GAStaticDefine.PopHp"/>. Three for each kind of hit: by the hero's side, by
    /// its pets, by others.</summary>
    public enum Pattern { PlayerAttack = 1, PetAttack, EnemyAttack, PlayerRecovery, PetRecovery, EnemyRecovery, PlayerMiss = 25, PetMiss,
        EnemyMiss, PlayerImmune }

    public struct PopupInfo
    {
        public Pattern pattern;
        public int num;
        public Viewer? camera;
        public Placement? target;
        /// <summary>Where it drifts on the screen.</summary>
        public Vector3 direction;
        /// <summary>The one who hits stands in a higher realm.</summary>
        public bool realmSuppress;
        /// <summary>The hero himself is hit; his numbers come one after another.</summary>
        public bool isPlayer;
    }

    const string Layout = nameof(PopUpNum);
    const int MostWaiting = 20;
    const float Rise = 0.9f, Time = 0.8f;

    Label m_Text;
    GroupFade m_Fade;

    public static Queue<PopupInfo> popupInfoQueue { get; } = [];

    public static void RecordPopup(PopupInfo info)
    {
        if (!info.isPlayer) { Popup(info); return; }
        if (popupInfoQueue.Count >= MostWaiting) popupInfoQueue.Dequeue();
        popupInfoQueue.Enqueue(info);
    }

    public static void Popup(PopupInfo info)
    {
        if (info.target is { } target)
            Float<PopUpNum>(Layout, target, 0, info.camera, static root => root.fightCanvasGroup.damageNumGroups.FirstOrDefault())?.Show(info);
    }

    void Show(PopupInfo info)
    {
        m_Text.Text = info.pattern switch
        {
            >= Pattern.PlayerMiss and <= Pattern.EnemyMiss => Language.Get("PopUpNum_Miss"),
            Pattern.PlayerImmune => Language.Get("PopUpNum_Immune"),
            >= Pattern.PlayerRecovery and <= Pattern.EnemyRecovery => $"+{Math.Abs((long)info.num)}",
            _ => $"{Math.Abs((long)info.num)}",
        };
        m_Text.Colour = UIHelper.GetUIColor(info.pattern is >= Pattern.PlayerRecovery and <= Pattern.EnemyRecovery ? TextColType.Green
            : info.isPlayer ? TextColType.Red : TextColType.Orange, false);
        m_Fade.Alpha = 1;
        float drift = Math.Clamp(info.direction.X, -1, 1) * Rise / 2;
        Flow.Number(0, 1, Time, way => (offset, m_Fade.Alpha) = (new(drift * way, Rise * way, 0), MathF.Min(1, 2 - 2 * way)), this)
            .AtEnd(() => Sink(this, Layout));
    }
}
