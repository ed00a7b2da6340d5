namespace Vexal.UI;

/// <summary>Window over the scene: names, progress bar and rising experience numbers.</summary>
public class FairyFeastTransmitShowWin : Window
{
    const float m_PopUpInterval = 0.1f;

    HeadUpName m_HeadUpHero, m_HeadUpPlayer;
    SmoothSlider m_Slider;
    Label m_Progress;
    UIRect m_PopUpExpPoint;
    /// <summary>Template for the experience numbers.</summary>
    FairyTransmitPopUpExp m_PopUp;

    readonly Queue<ulong> m_PopExpQueue = [];
    readonly List<FairyTransmitPopUpExp> m_PopUpBehaviours = [], pooledPopUps = [];
    int progressDisplay = -1;
    float lastPopUpTime;

    static FairyFeastTransmitShow Scene => FairyFeastTransmitShow.Instance;
    static string Trim(string text) => UIHelper.ServerStringTrim(text);

    protected override void OnPreOpen()
    {
        Scene.popUpExpEvent += PopUpExpEvent;
        m_PopUp.SetActive(false);
        m_Slider.ResetValue(0);
        progressDisplay = -1;
        var hero = PlayerDatas.Instance.baseData;
        ShowName(m_HeadUpHero, Scene.hero, new() { name = Trim(hero.PlayerName), alliance = Trim(hero.FamilyName), realm = (uint)hero.realmLevel });
        var other = FairyFeastTransmitShow.PartnerData?.rolePropData;
        ShowName(m_HeadUpPlayer, Scene.player,
            new() { name = Trim(other?.Name ?? ""), alliance = Trim(other?.FamilyName ?? ""), realm = (uint)(other?.RealmLV ?? 0) });
    }

    static void ShowName(HeadUpName headUpName, FairyFeastTransmitShow.FairyTransmitModel? model, HeadUpName.PlayerInfo info)
    {
        (headUpName.camera, headUpName.target) = (Scene.showCamera, model?.MP_Name);
        headUpName.SetActive(headUpName.target is not null);
        headUpName.SetPlayerInfo(info);
        headUpName.SyncPosition(true);
    }

    protected override void OnAfterOpen()
    {
        m_HeadUpHero.SyncPosition(true);
        m_HeadUpPlayer.SyncPosition(true);
    }

    protected override void OnPreClose()
    {
        Scene.popUpExpEvent -= PopUpExpEvent;
        foreach (var exp in m_PopUpBehaviours.ToArray()) ReturnToPool(exp);
        m_PopExpQueue.Clear();
    }

    void PopUpExpEvent(ulong exp) => m_PopExpQueue.Enqueue(exp);

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        m_Slider.value = Scene.progress;
        int percent = (int)(Math.Clamp(Scene.progress, 0, 1) * 100);
        if (percent != progressDisplay) m_Progress.Text = Language.Get("FeastTransmiting", progressDisplay = percent);
        if (Clocks.Game - lastPopUpTime < m_PopUpInterval || !m_PopExpQueue.TryDequeue(out ulong exp)) return;
        lastPopUpTime = Clocks.Game;
        PopUp(exp);
    }

    void PopUp(ulong exp)
    {
        var popUp = pooledPopUps.Count > 0 ? pooledPopUps[^1] : m_PopUp.Owner.Copy(m_PopUpExpPoint.At).Get<FairyTransmitPopUpExp>()!;
        pooledPopUps.Remove(popUp);
        m_PopUpBehaviours.Add(popUp);
        popUp.SetActive(true);
        popUp.onDie -= ReturnToPool;
        popUp.onDie += ReturnToPool;
        popUp.DisplayExp(exp);
    }

    void ReturnToPool(FairyTransmitPopUpExp exp)
    {
        m_PopUpBehaviours.Remove(exp);
        pooledPopUps.Add(exp);
        exp.SetActive(false);
    }
}

/// <summary>An experience number that rises and disappears.</summary>
public class FairyTransmitPopUpExp : Component
{
    const float LifeSeconds = 2;

    PositionTween m_Animation;
    Label m_Exp;
    float overLifeTime;
    bool alive;

    public event Action<FairyTransmitPopUpExp>? onDie;

    public void DisplayExp(ulong exp)
    {
        (alive, overLifeTime) = (true, Clocks.Game + LifeSeconds);
        m_Exp.Text = Language.Get("FeastTransmitExp", exp);
        m_Animation.Play(true);
    }

    protected override void OnStep()
    {
        if (!alive || Clocks.Game < overLifeTime) return;
        alive = false;
        Signals.RaiseEach(onDie, this);
    }
}
