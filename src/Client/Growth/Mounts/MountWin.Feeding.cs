using System.Collections;

namespace Vexal.UI;

// Feeding mounts, either once or automatically up to a chosen level.
public partial class MountWin
{
    const int MaxFeedCount = 5000, SingleFeedSteps = 3;
    const float AnswerCheckSeconds = 0.1f, MaxAnswerSeconds = 5, FeedIntervalSeconds = 0.5f;

    bool waitServer;
    int autoCnt;
    /// <summary>Mount level at which automatic feeding stops.</summary>
    int targetLevel;
    Routine? feedRoutine;

    bool BuysMissingFood => m_Inevitable.IfAlive() is { IsOn: true };

    static int FoodToNextLevel
    {
        get
        {
            int batch = Model.GetTrainCount();
            if (batch == 0 || HorseLVUpConfig.Get(Model.HorseLV) is not { } step) return 0;
            int missingFood = step.NeedEatCount - Model.HorseEatCount;
            return HorseLVUpConfig.Get(Model.HorseLV + 1) is { NeedEatCount: not 0 } ? batch * ((missingFood + batch - 1) / batch) : missingFood;
        }
    }

    void ShowButtons() { if (autoCnt == 0) ShowButtonState(false); }

    void ShowButtonState(bool autoOn)
    {
        bool canLevelUp = Model.GetTrainCount() > 0;
        m_TrainBtn_1.SetActive(canLevelUp);
        m_AutoTrainBtn.SetActive(canLevelUp && !autoOn);
        m_StopTrainBtn.SetActive(canLevelUp && autoOn);
        m_AutoAmount.Write(Language.Get("Companion_AutomaticUntil", Model.HorseLV + 1, FoodToNextLevel));
        autoCnt = 0;
    }

    void FeedOnce()
    {
        int batch = Model.GetTrainCount();
        if (batch == 0) Tip("Z1029");
        else if (!BuysMissingFood && HeldFood < batch) Tip("Material101");
        else if (CanPay(batch - HeldFood)) Model.MountDanUse(batch, BuysMissingFood);
    }

    /// <summary>Returns whether the player can pay for the missing food. If not, shows a notice and opens the recharge window.</summary>
    static bool CanPay(int boughtCount)
    {
        if (boughtCount <= 0 || PlayerDatas.Instance.baseData.diamond >= (ulong)(boughtCount * Model.horseUpItemCost)) return true;
        SysNotifyMgr.Instance.ShowTip("GoldErr");
        WindowCenter.Instance.Open("RechargeTipWin");
        return false;
    }

    void AutoTrain()
    {
        autoCnt = 0;
        int batch = Model.GetTrainCount(), missingFood = FoodToNextLevel - HeldFood;
        if (batch == 0) Tip("Z1029");
        else if (missingFood > 0 && BuysMissingFood)
        {
            if (CanPay(HeldFood < batch ? batch : 0)) WindowCenter.Instance.Open<AutoTrainTipsWin>();
        }
        else if (HeldFood >= batch) StartFeeding(Model.HorseLV + 1);
        else Tip("Material101");
    }

    void StartBuyingFeed() => StartFeeding(AutoTrainTipsWin._Lvnumber);

    void StartFeeding(int untilLevel)
    {
        targetLevel = untilLevel;
        ShowButtonState(true);
        StopRoutine(feedRoutine);
        feedRoutine = StartRoutine(FeedRepeatedly());
    }

    IEnumerator FeedRepeatedly()
    {
        while (true)
        {
            for (float waited = 0; waitServer && waited < MaxAnswerSeconds; waited += AnswerCheckSeconds)
                yield return Waits.Seconds(AnswerCheckSeconds);
            // A repeated request could be charged twice.
            if (waitServer) break;
            int batch = Model.GetTrainCount(), held = HeldFood;
            if (batch == 0) break;
            autoCnt++;
            // The longer automatic feeding lasts, the more food is used at once.
            int count = Math.Min(Math.Min(MaxFeedCount / batch, Math.Max(autoCnt - SingleFeedSteps, 1)) * batch, FoodToNextLevel);
            // Larger amounts are only bought once the pack is empty. Until then the remaining food is used in single feedings.
            int boughtCount = held == 0 ? count : Math.Max(0, batch - held);
            if (boughtCount > 0 && !BuysMissingFood) { Tip("Material101"); break; }
            if (held > 0 && held < count) (autoCnt, count) = (1, Math.Min(batch, FoodToNextLevel));
            if (!CanPay(boughtCount)) break;
            waitServer = true;
            Model.MountDanUse(count, BuysMissingFood);
            yield return Waits.Seconds(FeedIntervalSeconds);
        }
        StopAuto();
        if (m_AutoTrainBtn.IfAlive() is { } button) Pointer.IgnoreLatePress(button.Owner);
    }

    void StopAuto()
    {
        StopRoutine(feedRoutine);
        (feedRoutine, waitServer) = (null, false);
        ShowButtonState(false);
    }
}
