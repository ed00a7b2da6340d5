namespace Vexal.UI;

/// <summary>Celebrates the hero's rise to another realm.</summary>
public class RealmRisenWin : CelebrationWin
{
    static int oldRealm, newRealm;

    Picture m_Sign;
    Label? m_Name, m_Note;
    PropertyCompareBehaviour?[] m_Properties = [];

    public static void Show(int before, int now)
    {
        (RealmRisenWin.oldRealm, RealmRisenWin.newRealm) = (before, now);
        WindowCenter.Instance.Open<RealmRisenWin>();
    }

    protected override void OnPreOpen()
    {
        m_Sign.SetSprite(RealmConfig.Get(newRealm)?.Img ?? "");
        m_Name.Write(RealmConfig.Get(newRealm)?.Name);
        m_Note.Write(Language.Get("Realm_Reached", newRealm, RealmModel.Instance.realmMaxLevel));
        var (oldAttributes, attributes) = (RealmPropertyCell.GetAttributes(oldRealm), RealmPropertyCell.GetAttributes(newRealm));
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < attributes.Count);
            if (i >= attributes.Count) continue;
            var (property, value) = attributes[i];
            m_Properties[i].IfAlive()?.Display(property, oldAttributes.Find(one => one.Property == property).Value, value);
        }
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.FindBelow<ModelView>(true) is { } stage)
            UI3DModelExhibition.InstanceClone1.ShowPlayer(stage, PlayerDatas.Instance.baseData.Job, isDialogue: false);
    }

    protected override void OnPreClose() => UI3DModelExhibition.InstanceClone1.StopShow();

    protected override void OnAfterClose()
    {
        int gain = GetFightPower(newRealm) - GetFightPower(oldRealm);
        if (gain > 0) PlayerMainDate.Instance.CustomPowerUp(gain);
    }

    static int GetFightPower(int realm) => UIHelper.GetFightPower(RealmPropertyCell.GetAttributes(realm)
        .ToDictionary(static one => one.Property, static one => one.Value));
}
