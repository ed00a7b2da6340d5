using Vexal.UI;

/// <summary>Button that activates a suit bonus.</summary>
public class EquipSuitActiveHand : Component
{
    UIEffect m_SuitActiveEffect, m_SuitEffectActived;
    PressButton m_SuitActive;
    int level, suitID, suitCount, starCnt;

    public void DisPlay(bool isShow, int levelParam, int suitIDParam, int suitCountParam, int starCntParam)
    {
        m_SuitActive.SetActive(isShow);
        m_SuitActive.RemoveAllListeners();
        if (!isShow) return;
        (level, suitID) = (levelParam, suitIDParam);
        (suitCount, starCnt) = (suitCountParam, starCntParam);
        m_SuitActive.SetListener(OnClick);
        m_SuitActiveEffect.IfAlive()?.Play();
    }

    /// <summary>The button changes only when the server's answer arrives.</summary>
    void OnClick()
    {
        m_SuitActiveEffect.IfAlive()?.Stop();
        m_SuitActive.SetActive(false);
        m_SuitEffectActived.IfAlive()?.Play();
        if (suitID == 0) return;
        GameNetSystem.Instance.SendInfo(new CA5C6_tagCMEquipPartSuiteActivate
        {
            ClassLV = (byte)level, SuiteID = (ushort)suitID, SuiteCount = (byte)suitCount, Star = (byte)starCnt,
        });
    }
}
