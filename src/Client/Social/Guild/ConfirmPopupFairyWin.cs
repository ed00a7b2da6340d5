namespace Vexal.UI;

/// <summary>Shown when the guild has reached another level.</summary>
public class ConfirmPopupFairyWin : Window, IGuildMemberWindow
{
    Label m_UnionLevel_Text, m_UnionNow_Text, m_UnionMaxMoney_Text;
    PressButton m_OkBtn;

    protected override void AddListeners() => m_OkBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        if (PlayerDatas.Instance.fairyData.fairy is not { } guild || FamilyConfig.Get(guild.FamilyLV) is not { } level) return;
        m_UnionLevel_Text.Text = Language.Get("Z1024", guild.FamilyLV);
        m_UnionNow_Text.Text = level.memberCnt + Language.Get("Fairy_People");
        m_UnionMaxMoney_Text.Text = $"{level.weekMissionMoneyMax}";
    }
}
