namespace Vexal.UI;

// Assisting beasts, and the number of assist places.
public partial class DogzModel
{
    public bool TryGetAssistDogzState(int dogzId) => dogzAssistStateDict.GetValueOrDefault(dogzId) != 0;
    public int GetAssistDogzCount() => dogzAssistStateDict.Values.Count(static state => state == Assisting);
    /// <summary>Lowest id among the assisting beasts, or 0 for none. This beast is replaced when all places are taken.</summary>
    public int GetMinAssistDogzId() => dogzAssistStateDict.Where(static one => one.Value != 0).Select(static one => one.Key).DefaultIfEmpty().Min();
    internal bool HasFreeAssistPlace => GetAssistDogzCount() < curSumAssistNum;

    public bool IsAddMaxAssist() => curSumAssistNum >= DogzAssistMaxCnt;
    public int GetAssistItemCnt() => DogzConfig.GetAssistPlacePrice(AddAssistItemCnt, addAssistCnt);
    public bool CheckIsAddAssistNum() => Packs.GetItemCountByID(PackType.Item, AddAssistItem) >= GetAssistItemCnt();

    public void SetServerAddAssistDogzCnt(HA3C0_tagMCDogzInfo record)
    {
        addAssistCnt = record.BuyHelpbattleCount;
        Signals.RaiseEach(UpdateAssistDogzEvent);
        if (isServerPrepare) UpdateRedPoints();
    }

    public void SetServerAssistDogzState(HA3C1_tagMCDogzHelpbattleState record)
    {
        dogzAssistStateDict[record.DogzID] = record.BatteState;
        Signals.RaiseEach(UpdateAssistDogzEvent);
        if (!isServerPrepare) return;
        UpdateDogzAssistRed();
        UpdateDogzEquipPlaceRed();
    }

    /// <summary>Asks the player to confirm the price, then buys one more assist place.</summary>
    public void MakeUseAddAssistNum()
    {
        if (IsAddMaxAssist()) { Tip("DogzNumLimit"); return; }
        var text = Language.Get("DogzFunc102", ItemConfig.Get(AddAssistItem)?.ItemName ?? "", GetAssistItemCnt());
        ConfirmCancel.ShowItemConfirm(text, AddAssistItem, GetAssistItemCnt(), () =>
        {
            SendBuyAssistCnt();
            if (curSumAssistNum + 1 >= DogzAssistMaxCnt) Tip("DogzNumLimit");
        });
    }

    public void SendBuyAssistCnt() => Send(new CA5C3_tagCMDogzBuyBatteCount());

    /// <param name="assistState">1 lets the beast assist, 0 recalls it.</param>
    public void SendChangeDogzAssist(int assistState, int dogzId) =>
        Send(new CA5C2_tagCMDogzBattleStateChange { DogzID = (byte)dogzId, BatteState = (byte)assistState });

    /// <summary>
    /// Lets the selected beast assist, or recalls it. If all places are taken, a beast with a higher id replaces the assisting beast with
    /// the lowest id.
    /// </summary>
    /// <returns>Whether the beast will assist.</returns>
    internal bool ToggleAssist()
    {
        int beast = presentSelectDogz, lowestAssisting = GetMinAssistDogzId();
        bool isAssisting = TryGetAssistDogzState(beast);
        if (!IsFullyEquipped(beast)) Tip("DogzCantHelp");
        else if (isAssisting) SendChangeDogzAssist(0, beast);
        else if (!HasFreeAssistPlace && lowestAssisting >= beast) Tip("AssistDogzReachMax");
        else
        {
            if (!HasFreeAssistPlace) SendChangeDogzAssist(0, lowestAssisting);
            SendChangeDogzAssist(Assisting, beast);
            return true;
        }
        return false;
    }
}
