namespace Vexal.UI;

// Who comes along, and how many may.
public partial class DogzModel
{
    public bool TryGetAssistDogzState(int dogzId) => dogzAssistStateDict.GetValueOrDefault(dogzId) != 0;
    public int GetAssistDogzCount() => dogzAssistStateDict.Values.Count(static state => state == Helping);
    /// <summary>The first of them makes room when a later one is wanted; 0 for none.</summary>
    public int GetMinAssistDogzId() => dogzAssistStateDict.Where(static one => one.Value != 0).Select(static one => one.Key).DefaultIfEmpty().Min();
    internal bool HasFreePlace => GetAssistDogzCount() < curSumAssistNum;

    public bool IsAddMaxAssist() => curSumAssistNum >= DogzAssistMaxCnt;
    public int GetAssistItemCnt() => DogzConfig.PriceOfPlace(AddAssistItemCnt, addAssistCnt);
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

    /// <summary>Room for one more, after a question that names the price.</summary>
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

    /// <param name="assistState">1 lets it help, 0 calls it back.</param>
    public void SendChangeDogzAssist(int assistState, int dogzId) =>
        Send(new CA5C2_tagCMDogzBattleStateChange { DogzID = (byte)dogzId, BatteState = (byte)assistState });

    /// <summary>Lets the chosen one help or rest. Where all places are taken, the first of them makes room for a later one.</summary>
    /// <returns>Whether it will come along.</returns>
    internal bool TurnHelp()
    {
        int beast = presentSelectDogz, first = GetMinAssistDogzId();
        bool helps = TryGetAssistDogzState(beast);
        if (!IsWhole(beast)) Tip("DogzCantHelp");
        else if (helps) SendChangeDogzAssist(0, beast);
        else if (!HasFreePlace && first >= beast) Tip("AssistDogzReachMax");
        else
        {
            if (!HasFreePlace) SendChangeDogzAssist(0, first);
            SendChangeDogzAssist(Helping, beast);
            return true;
        }
        return false;
    }
}
