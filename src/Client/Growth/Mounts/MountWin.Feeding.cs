using System.Collections;

namespace Vexal.UI;

// Feeding mounts, either once or automatically up to a chosen level.
public partial class MountWin
{
    const int AtOnce = 5000, Plainly = 3;
    const float Looks = 0.1f, Rests = 0.5f;

    bool waitServer;
    int autoCnt;
    /// <summary>Mount level at which automatic feeding stops.</summary>
    int upTo;
    Routine? feeding;

    bool Buys => m_Inevitable.Live() is { IsOn: true };

    static int ToNextStep
    {
        get
        {
            int batch = Model.GetTrainCount();
            if (batch == 0 || HorseLVUpConfig.Get(Model.HorseLV) is not { } step) return 0;
            int lacks = step.NeedEatCount - Model.HorseEatCount;
            return HorseLVUpConfig.Get(Model.HorseLV + 1) is { NeedEatCount: not 0 } ? batch * ((lacks + batch - 1) / batch) : lacks;
        }
    }

    void ShowButtons() { if (autoCnt == 0) ShowButtonState(false); }

    void ShowButtonState(bool autoOn)
    {
        bool grows = Model.GetTrainCount() > 0;
        m_TrainBtn_1.SetActive(grows);
        m_AutoTrainBtn.SetActive(grows && !autoOn);
        m_StopTrainBtn.SetActive(grows && autoOn);
        autoCnt = 0;
    }

    void FeedOnce()
    {
        int batch = Model.GetTrainCount();
        if (batch == 0) Tip("Z1029");
        else if (!Buys && Held < batch) Tip("Material101");
        else if (CanPay(batch - Held)) Model.MountDanUse(batch, Buys);
    }

    /// <summary>Returns whether the player can pay for the missing food. If not, shows a notice and opens the recharge window.</summary>
    static bool CanPay(int bought)
    {
        if (bought <= 0 || PlayerDatas.Instance.baseData.diamond >= (ulong)(bought * Model.horseUpItemCost)) return true;
        SysNotifyMgr.Instance.ShowTip("GoldErr");
        WindowCenter.Instance.Open("RechargeTipWin");
        return false;
    }

    void AutoTrain()
    {
        autoCnt = 0;
        int batch = Model.GetTrainCount(), lacks = ToNextStep - Held;
        if (batch == 0) Tip("Z1029");
        else if (lacks > 0 && Buys)
        {
            if (CanPay(Held < batch ? batch : 0)) WindowCenter.Instance.Open<AutoTrainTipsWin>();
        }
        else if (Held >= batch) Begin(Model.HorseLV + 1);
        else Tip("Material101");
    }

    void FeedUpTo() => Begin(AutoTrainTipsWin._Lvnumber);

    void Begin(int step)
    {
        upTo = step;
        ShowButtonState(true);
        StopRoutine(feeding);
        feeding = StartRoutine(FeedOn());
    }

    IEnumerator FeedOn()
    {
        while (true)
        {
            while (waitServer) yield return Waits.Seconds(Looks);
            int batch = Model.GetTrainCount(), held = Held;
            if (batch == 0) break;
            autoCnt++;
            // The longer automatic feeding lasts, the more food is used at once.
            int count = Math.Min(Math.Min(AtOnce / batch, Math.Max(autoCnt - Plainly, 1)) * batch, ToNextStep);
            // Larger amounts are only bought once the pack is empty. Until then the remaining food is used in single feedings.
            int bought = held == 0 ? count : Math.Max(0, batch - held);
            if (bought > 0 && !Buys) { Tip("Material101"); break; }
            if (held > 0 && held < count) (autoCnt, count) = (1, Math.Min(batch, ToNextStep));
            if (!CanPay(bought)) break;
            waitServer = true;
            Model.MountDanUse(count, Buys);
            yield return Waits.Seconds(Rests);
        }
        StopAuto();
    }

    void StopAuto()
    {
        StopRoutine(feeding);
        (feeding, waitServer) = (null, false);
        ShowButtonState(false);
    }
}
