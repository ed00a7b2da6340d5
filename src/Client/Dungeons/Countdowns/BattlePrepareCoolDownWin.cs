namespace Vexal.UI;

/// <summary>Large countdown numbers (3, 2, 1) before a fight between players.</summary>
public class BattlePrepareCoolDownWin : Window
{
    const string NumberSprite = "XMZZCoolDown";

    ScaleTween scaleTween, virtualscaleTween;
    UIAlphaTween virtualAlphaTween;
    ImageEx coolDownImg, virtualDownImage;

    DateTime beginTime;
    int coolTime;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void OnPreOpen()
    {
        coolTime = -1;
        // Otherwise the last number of the previous fight would be visible for a moment.
        coolDownImg.SetActive(false);
        virtualDownImage.SetActive(false);
        scaleTween.SetStartState();
        virtualscaleTween.SetStartState();
        beginTime = Model.GetCoolDownEndTime(DungeonCoolDownType.WaitStart);
        DTC0320_tagFBEnd.UpdateFBEndEvent += Finish;
    }

    protected override void OnPreClose() => DTC0320_tagFBEnd.UpdateFBEndEvent -= Finish;

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        var left = beginTime - TimeUtility.ServerNow;
        if (left <= TimeSpan.Zero) Finish();
        else if ((int)Math.Min(left.TotalSeconds, int.MaxValue) is var seconds && seconds != coolTime) Show(coolTime = seconds);
    }

    /// <summary>Shows 3, 2 or 1. The window has no pictures for higher numbers, so it closes if more time is left, and after the last one.</summary>
    void Show(int seconds)
    {
        if (seconds > 2)
        {
            Finish();
            return;
        }
        // The map's name is shown at the same place on arrival.
        WindowCenter.Instance.Close<MapNameHintWin>();
        coolDownImg.SetActive(true);
        virtualDownImage.SetActive(true);
        coolDownImg.SetSprite(NumberSprite + (seconds + 1));
        virtualDownImage.SetSprite(NumberSprite + (seconds + 1));
        scaleTween.Play(() =>
        {
            virtualAlphaTween.Play();
            virtualscaleTween.Play(seconds == 0 ? Finish : null);
        });
    }

    void Finish()
    {
        CloseImmediately();
        if (Model.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID) == MapIds.Duel || WindowCenter.Instance.IsOpen<DungeonEndCoolDownWin>())
            return;
        WindowCenter.Instance.Open<DungeonEndCoolDownWin>();
    }
}
