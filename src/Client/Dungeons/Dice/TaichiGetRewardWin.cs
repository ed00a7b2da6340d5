namespace Vexal.UI;

/// <summary>The reward that the hero has just collected.</summary>
public class TaichiGetRewardWin : Window
{
    TaiChiRewardCell[] m_Rewards;
    PressButton sureBtn;

    protected override void AddListeners() => sureBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        var model = TaiChiModel.Instance;
        if (model.GetDiceReward(model.getResultNum) is { } reward) foreach (var cell in m_Rewards) cell.Display(reward);
    }
}
