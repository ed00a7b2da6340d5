namespace Vexal.UI;

/// <summary>Result of the fight for a new realm. The team leader sees what the next realm brings, helpers see a text of thanks.</summary>
public class DungeonRealmVictoryWin : DungeonVictoryWin
{
    Label m_RealmLevel;
    Picture m_PresentRealmIcon, m_NextRealmIcon;
    TreeObject m_Contaienr_RealmDungeon, m_Container_RealmAssit;
    RealmPropertyCell[] m_RealmProperties = [];

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        bool isLeader = (uint)Result.leaderID == PlayerDatas.Instance.PlayerId;
        (m_Contaienr_RealmDungeon.Active, m_Container_RealmAssit.Active) = (isLeader, !isLeader);
        if (isLeader) DisplayProperty(PlayerDatas.Instance.baseData.realmLevel);
    }

    void DisplayProperty(int level)
    {
        var next = RealmConfig.Get(level + 1);
        Draw(level == 0 ? null : RealmConfig.Get(level), m_PresentRealmIcon, m_RealmProperties[0], false);
        Draw(next, m_NextRealmIcon, m_RealmProperties[1], true);
        if (next is not null) m_RealmLevel.Text = Language.Get("RealmLevelUp", UIHelper.GetNumberedRealm(next.Lv));
    }

    static void Draw(RealmConfig? realm, Picture icon, RealmPropertyCell cell, bool compares)
    {
        icon.SetActive(realm is not null);
        cell.SetActive(realm is not null);
        if (realm is null) return;
        icon.SetSprite(realm.Img);
        cell.Display(realm.Lv, compares);
    }
}
